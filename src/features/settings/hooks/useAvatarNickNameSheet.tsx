import { StyleSheet } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { ChangeNameSheet } from '../parts/ChangeNameSheet';

const styles = StyleSheet.create({ reason: { marginBottom: 16, fontSize: 14, lineHeight: 20 } });

/**
 * Others see by whom a text is. Answers whether the signed-in user has a name for that; who has none is asked for one,
 * and told why. Screens that use it name the texts of "settings".
 */
export function useAvatarNickNameSheet(): (reason: string) => boolean {
  const $st = useStr();
  const { nickname } = useAccountInfo();
  const { open } = useSheetWithUI();
  return (reason) => {
    if (nickname) return true;
    open({
      title: $st('change_name_title'),
      getContent: ({ onClose }) => (
        <>
          <Text style={styles.reason}>{reason}</Text>
          <ChangeNameSheet nickname="" onClose={onClose} />
        </>
      ),
    });
    return false;
  };
}
