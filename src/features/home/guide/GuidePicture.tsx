/*
 * Draws one of three built-in vector pictures, chosen by the guide's type, over a shared
 * background of circles. The shapes are path constants, and the theme supplies most colours at
 * render time. Later elements cover earlier ones, so the order inside each group matters.
 */
import { useTheme } from '@/core/theme/useTheme';
import { Circle, G, Line, Path, Svg } from '@/ui/icons/svg';
import type { CommonGuideType } from './guides';

/**
 * Equal to the side of the viewBox, so one unit in the paths is one unit of layout.
 */
const SIZE = 160;

/**
 * The lid ends at y 84, where the box begins, and both loops of the bow meet at (80, 66). The
 * ribbon drawn later runs from there down to y 128, the bottom of the box.
 */
const GIFT = {
  box: 'M44 84h72v38a6 6 0 0 1-6 6H50a6 6 0 0 1-6-6z',
  lid: 'M38 66h84a4 4 0 0 1 4 4v14H34V70a4 4 0 0 1 4-4z',
  bow: 'M80 66c-6-20-30-26-32-12-1 9 14 12 32 12zM80 66c6-20 30-26 32-12 1 9-14 12-32 12z',
};
/**
 * The shield reaches beyond the card's lower right corner, so it has to be drawn after the card,
 * and the tick after the shield.
 */
const CARD = {
  card: 'M38 48h84a8 8 0 0 1 8 8v52a8 8 0 0 1-8 8H38a8 8 0 0 1-8-8V56a8 8 0 0 1 8-8z',
  person: 'M46 100a14 14 0 0 1 28 0z',
  shield: 'M116 84l20 7v15c0 13-8 22-20 27-12-5-20-14-20-27V91z',
  tick: 'M107 108l6.500 6.500 12-13',
};
/**
 * The body covers the lower part of the back. The arrow's tip is at y 49, above the body's top
 * edge at 62.
 */
const WALLET = {
  back: 'M42 60l66-14a6 6 0 0 1 7 5l3 13',
  body: 'M42 62h78a8 8 0 0 1 8 8v48a8 8 0 0 1-8 8H42a8 8 0 0 1-8-8V70a8 8 0 0 1 8-8z',
  pocket: 'M104 84h26v20h-26a10 10 0 0 1 0-20z',
  arrow: 'M80 22v26M70 39l10 10 10-10',
};

/** Picture for a guide card to which the operators gave none. */
export function GuidePicture({ type }: { type: CommonGuideType }) {
  const theme = useTheme();
  const { primary, primarySub, card, accent } = theme;
  const soft = theme.isLight ? '#FFD3C6' : '#5A2A1C';
  // Set on a group and inherited by its shapes, unless one has its own stroke, as the tick does.
  // Shapes without a fill stay outlines, because the Svg sets none.
  const line = { stroke: accent, strokeWidth: 3, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 160 160" fill="none">
      <Circle cx={80} cy={84} r={66} fill={primarySub} />
      <Circle cx={22} cy={48} r={5} fill={soft} />
      <Circle cx={142} cy={40} r={3.5} fill={primary} />
      <Circle cx={138} cy={140} r={6} fill={soft} />
      {type === 'login' && (
        <G {...line}>
          <Path d={GIFT.bow} fill={soft} />
          <Path d={GIFT.box} fill={card} />
          <Path d={GIFT.lid} fill={card} />
          <Path d="M70 66h20v62H70z" fill={primary} />
        </G>
      )}
      {type === 'kyc' && (
        <G {...line}>
          <Path d={CARD.card} fill={card} />
          <Circle cx={60} cy={74} r={9} fill={soft} />
          <Path d={CARD.person} fill={soft} />
          <Line x1={88} y1={68} x2={116} y2={68} />
          <Line x1={88} y1={80} x2={98} y2={80} />
          <Path d={CARD.shield} fill={primary} />
          <Path d={CARD.tick} stroke="#FFFFFF" strokeWidth={4} />
        </G>
      )}
      {type === 'deposit' && (
        <G {...line}>
          <Path d={WALLET.back} fill={soft} />
          <Path d={WALLET.body} fill={card} />
          <Path d={WALLET.pocket} fill={primary} />
          <Circle cx={106} cy={94} r={2.5} fill="#FFFFFF" stroke="#FFFFFF" />
          <Path d={WALLET.arrow} stroke={primary} strokeWidth={5} />
        </G>
      )}
    </Svg>
  );
}
