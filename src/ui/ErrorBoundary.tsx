import { Component, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { Log } from '@/core/log/Log';
import { reportError } from '@/core/reports/crashReports';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from './buttons/TouchableOpacity';
import { listIds } from './lists/testIds';
import { Text } from './text/Text';

const styles = StyleSheet.create({
  notice: { padding: 16, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 12, textAlign: 'center' },
});

function Notice({ onRetryPress }: { onRetryPress: () => void }) {
  const $st = useStr();
  const theme = useTheme();
  return (
    <TouchableOpacity testID={listIds.retry} style={styles.notice} onPress={onRetryPress}>
      <Text style={[styles.text, { color: theme.accentSub }]}>{$st('touch_reload')}</Text>
    </TouchableOpacity>
  );
}

interface Props {
  children: ReactNode;
  /** Draws the notice of a failure. Without it, one line appears that retries at a tap. */
  renderFailure?: (retry: () => void) => ReactNode;
}

/**
 * Keeps an error in a part of the page, and lets the user draw that part again. Put it around parts that show records
 * of their own, such as a chart or the card in a list. Every screen already has one.
 */
export class ErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown): void {
    Log.e('drawing', error);
    reportError(error);
  }

  private readonly retry = (): void => this.setState({ failed: false });

  override render(): ReactNode {
    const { children, renderFailure } = this.props;
    if (!this.state.failed) return children;
    return renderFailure ? renderFailure(this.retry) : <Notice onRetryPress={this.retry} />;
  }
}
