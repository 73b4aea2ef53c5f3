import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { MembershipInfo, RebateLevel, VipDiscountInfo } from '@/core/account/membershipLevels';
import { Path, Svg } from '@/ui/icons/svg';
import { Text } from '@/ui/text/Text';

const styles = StyleSheet.create({
  label: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, alignItems: 'center', justifyContent: 'center' },
  text: { fontWeight: '700', color: '#FFFFFF' },
});

const FRAME = 'M31 1.5L60 18.5v35L31 70.5 2 53.5v-35z';
const FACE = 'M31 8.5L54 22v28L31 63.5 8 50V22z';

/** Colours of an emblem's frame and face. */
type Metal = readonly [string, string];
const GREY: Metal = ['#C3CAD4', '#7C8796'];
const BRONZE: Metal = ['#E7A878', '#A85F31'];
const SILVER: Metal = ['#A9C4E2', '#4F739A'];
const GOLD: Metal = ['#F4CB5C', '#B27708'];

const SPECIAL: Partial<Record<MembershipInfo, { label: string; metal: Metal }>> = {
  vip: { label: 'VIP', metal: GOLD },
  svip: { label: 'SVIP', metal: ['#B9A3F5', '#6243BF'] },
  mm: { label: 'MM', metal: ['#5CCBB6', '#0D7466'] },
};

function metalOf(level: number): Metal {
  if (level === 0) return GREY;
  if (level <= 3) return BRONZE;
  return level <= 6 ? SILVER : GOLD;
}

/** Text and colours of the emblem for a fee level. One that the app doesn't know has that of the lowest. */
export function getUserVipStatusIcon(type: MembershipInfo = MembershipInfo.vip0): { label: string; metal: Metal } {
  const { level = 0 } = VipDiscountInfo[type];
  return SPECIAL[type] ?? { label: String(level), metal: metalOf(level) };
}

/** Emblems for rebate levels, which are the part of their friends' fees that users earn. */
const REBATES: Record<RebateLevel, { label: string; metal: Metal }> = {
  [RebateLevel.rebate0]: { label: '0%', metal: GREY },
  [RebateLevel.rebate10]: { label: '10%', metal: BRONZE },
  [RebateLevel.rebate20]: { label: '20%', metal: BRONZE },
  [RebateLevel.rebate25]: { label: '25%', metal: SILVER },
  [RebateLevel.rebate30]: { label: '30%', metal: GOLD },
  [RebateLevel.rebatePro]: { label: 'PRO', metal: ['#FF9A3D', '#D9480F'] },
};

/** A fee level or a rebate level. No name stands for both. */
export type EmblemType = MembershipInfo | RebateLevel;

export const isRebate = (type: EmblemType | undefined): type is RebateLevel => type !== undefined && type in REBATES;

/** Size of the letters by their number, as a part of the emblem's height. */
const SIZES: Record<number, number> = { 1: 0.36, 2: 0.36, 3: 0.27 };

interface Props {
  /** Absent for a fee level that the app doesn't know. */
  type: EmblemType | undefined;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** Emblem of a level. Screen readers skip it, since the level's name stands beside it. */
export function EmblemImage({ type, width = 31, height = 36, style }: Props) {
  const {
    label,
    metal: [frame, face],
  } = isRebate(type) ? REBATES[type] : getUserVipStatusIcon(type);
  const size = height * (SIZES[label.length] ?? 0.22);
  return (
    <View aria-hidden style={[{ width, height }, style]}>
      <Svg width={width} height={height} viewBox="0 0 62 72">
        <Path d={FRAME} fill={frame} />
        <Path d={FACE} fill={face} />
      </Svg>
      <View style={styles.label}>
        <Text style={[styles.text, { fontSize: size, lineHeight: size * 1.2 }]}>{label}</Text>
      </View>
    </View>
  );
}
