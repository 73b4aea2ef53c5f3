import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { AccountPage } from '../parts/AccountPage';
import { SubmitButton } from '../parts/SubmitButton';
import { useAccountPageStyles } from '../parts/useAccountPageStyles';
import { verificationIds } from '../testIds';
import { CodeForm, type CodeFormProps } from './CodeForm';

interface Props extends CodeFormProps {
  title: string;
  /** Shown above the fields. */
  children?: ReactNode;
  /** Whether the button can be pressed: each code is typed and, if the page sends the codes itself, was sent before. */
  isReady?: boolean;
  isChecking?: boolean;
}

export function CodesPage({ title, children, isReady, isChecking, ...form }: Props) {
  const styles = useAccountPageStyles();
  const $st = useStr();
  return (
    <AccountPage title={title}>
      <View style={styles.form}>
        {children}
        <CodeForm {...form} />
      </View>
      <SubmitButton
        text={$st('trade_enter')}
        testID={verificationIds.confirmCodes}
        loading={isChecking}
        fakeDisable={!(isReady ?? form.typed.isFilled)}
        onPress={form.onSubmit}
      />
    </AccountPage>
  );
}
