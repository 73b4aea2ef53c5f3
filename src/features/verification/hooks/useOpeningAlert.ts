import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { CommonAlertSheet } from '@/ui/sheets/CommonAlertSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

interface Texts {
  title: string;
  content: string;
  confirmTitle: string;
}

/** Explains a page's operation once when the page opens. A user who doesn't want it can go back. */
export function useOpeningAlert(texts: Texts): void {
  const $st = useStr();
  const appSheet = useAppSheet();
  const navigation = useNavigation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the page opens
  useEffect(() => {
    const question = CommonAlertSheet({
      appSheet,
      snapPoints: ['45%'],
      cancelTitle: $st('go_back'),
      ...texts,
    }).subscribe((answer) => {
      if (answer === '0' && navigation.canGoBack()) navigation.goBack();
    });
    return () => question.unsubscribe();
  }, []);
}
