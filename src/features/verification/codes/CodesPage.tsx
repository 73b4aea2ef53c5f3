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
  /** Above the fields. */
  children?: ReactNode;
  /** Each code is typed; where the page sends them, it was sent before. */
  isReady?: boolean;
  isChecking?: boolean;
}

/** A page that asks for codes. */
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
