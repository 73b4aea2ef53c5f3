import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { QrCode } from '@/ui/QrCode';
import { Text } from '@/ui/text/Text';
import { sharingIds } from '../testIds';
import { POSTER_PIXELS } from './size';

const QR_SIZE = 78;
const DRAWN = { line: '#FF4F29', ground: '#FFF1EA' };

const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 16,
    borderRadius: 18,
    backgroundColor: '#FFFFFF',
  },
  texts: { flex: 1, gap: 8 },
  owner: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '700', color: '#17121F' },
  call: { fontSize: 12, lineHeight: 16, color: '#5B5666' },
  code: { fontWeight: '700', color: '#FF4F29' },
  qr: { padding: 8, minWidth: QR_SIZE + 16, minHeight: QR_SIZE + 16, alignItems: 'center', justifyContent: 'center' },
});

interface Props {
  /** Address in the QR code; absent while it isn't known. */
  address: string | undefined;
  /** Text that says what is behind the QR code. */
  call: string;
  /** Invitation code of the user who shares the picture, for people who type it. */
  code: string | undefined;
  isPrivate: boolean;
}

/** Bottom of the picture, with the user who shares it and the QR code that leads to the app. */
export function PosterFoot({ address, call, code, isPrivate }: Props) {
  const $st = useStr();
  const { nickname, avatar } = useAccountInfo();
  return (
    <View style={styles.foot}>
      <View style={styles.texts}>
        {!isPrivate && !!nickname && (
          <View style={styles.owner}>
            <UserAvatar url={avatar} size={26} colors={DRAWN} />
            <Text numberOfLines={1} style={styles.name}>
              {nickname}
            </Text>
          </View>
        )}
        <View>
          <Text style={styles.call}>{call}</Text>
          {code && (
            <Text style={styles.call}>
              {$st('share_invite_code')} <Text style={styles.code}>{code}</Text>
            </Text>
          )}
        </View>
      </View>
      <View style={styles.qr}>
        {address && (
          <QrCode
            testID={sharingIds.qrCode}
            text={address}
            size={QR_SIZE}
            fineness={POSTER_PIXELS}
            style={{ padding: 0 }}
          />
        )}
      </View>
    </View>
  );
}
