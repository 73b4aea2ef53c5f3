/*
 * Lets the user choose the side and the size of the button for new bots, and shows the result in a
 * preview. Both settings come from the store and the page keeps no copy: a switch reports a
 * choice, changeBotCreateBtnSetting takes it, and switches and preview are drawn from the stored
 * values. Both rows use the same two-way switch, which knows nothing about what its sides mean.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { BotButtonSide, BotButtonSize, changeBotCreateBtnSetting } from '@/core/settings/displaySettings';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { TitledPage } from '@/ui/layout/TitledPage';
import { MenuRow } from '@/ui/rows/MenuRow';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Text } from '@/ui/text/Text';
import { BotTradeButton } from '../parts/BotTradeButton';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    switch: { width: 180 },
    preview: { margin: 18, fontSize: 14, color: theme.accentSub },
    panel: { marginHorizontal: 18, padding: 12, borderRadius: 12, backgroundColor: theme.bgSub },
    button: { height: 50 },
  });

/**
 * isLeft tells which of the two options is chosen, the left or the right one in the switch. For
 * the size row it has nothing to do with the side of the screen.
 */
interface TwoProps {
  title: string;
  left: string;
  right: string;
  isLeft: boolean;
  onSelect: (isLeft: boolean) => void;
}

function TwoWays({ title, left, right, isLeft, onSelect }: TwoProps) {
  const styles = useStyle(createStyles);
  const bar = (
    <View style={styles.switch}>
      <SwitchTabBar
        leftTitle={left}
        rightTitle={right}
        value={isLeft ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={(item) => onSelect(item === SwitchTabItem.left)}
      />
    </View>
  );
  return <MenuRow title={title} rightView={bar} />;
}

/** Sets where the button for new bots floats, and how large it is. */
export default function BotCreateBtnSettingPage() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  // Side and size are read together because each change passes on both: the one just chosen, and
  // the other as it stands.
  const { side, size } = useAppSelector((state) => state.botButtonType);
  const isLeft = side === BotButtonSide.left;
  // The default size is the left option of its switch, so isWide serves as isLeft there.
  const isWide = size === BotButtonSize.default;
  return (
    <TitledPage title={$st('trade_btn_title')}>
      <TwoWays
        title={$st('trade_btn_side')}
        left={$st('side_left')}
        right={$st('side_right')}
        isLeft={isLeft}
        onSelect={(left) => changeBotCreateBtnSetting({ side: left ? BotButtonSide.left : BotButtonSide.right, size })}
      />
      <HairLineDivider />
      <TwoWays
        title={$st('trade_btn_size')}
        left={$st('size_default')}
        right={$st('size_min')}
        isLeft={isWide}
        onSelect={(wide) => changeBotCreateBtnSetting({ side, size: wide ? BotButtonSize.default : BotButtonSize.min })}
      />
      <Text style={styles.preview}>{$st('trade_btn_preview')}</Text>
      <View style={[styles.panel, { alignItems: isLeft ? 'flex-start' : 'flex-end' }]}>
        <BotTradeButton base="BTC" quote="USDT" size={isWide ? 'default' : 'min'} style={styles.button} />
      </View>
    </TitledPage>
  );
}
