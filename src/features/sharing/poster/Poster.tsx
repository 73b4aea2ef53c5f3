/*
 * Draws the picture that is shared, in one fixed size. `Poster` either hands over to `ReadyPoster`
 * for a finished picture or stacks layers: sky, optional background image, snow in the holidays,
 * then the texts. The middle shows a card of the app or coins, name and figure; facts and
 * `PosterFoot` follow below. Texts of unknown length get a font size computed from the room,
 * because the picture can't grow with them. `isPrivate` reaches the card, the facts and the foot,
 * and each has to leave out the user's name.
 */
import type { ReactElement } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Path, Svg } from '@/ui/icons/svg';
import { getFitFontSize, sizeInRoom } from '@/ui/text/AutoFitText';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { isLoss, type ShareData, type ShareInfoItem, type ShareProfitItem } from '../ShareData';
import { sharingIds } from '../testIds';
import { isHoliday } from './holidays';
import { PosterFoot } from './PosterFoot';
import { PosterSky } from './PosterSky';
import { ReadyPoster } from './ReadyPoster';
import { Snow } from './Snow';
import { POSTER } from './size';

const EDGE = 24;
/**
 * Width left for the contents between the two edges.
 */
const INNER = POSTER.width - 2 * EDGE;
/**
 * Upper limit for the figure's font size. It also sets the figure's line height, 1.2 * 64 = 76.8,
 * whatever size the figure ends up with.
 */
const LARGEST = 64;
/** Width of a character, as a part of its height. Most are narrower than high. */
const NARROW = 0.6;
/**
 * Coins beyond the fourth are dropped without a sign.
 */
const MOST_COINS = 4;
/**
 * Applied twice on each side, around the bottom part and inside the box of facts; `Infos`
 * subtracts it four times for that reason.
 */
const INFOS_EDGE = 16;
const INFOS_GAP = 12;

/**
 * The colors are fixed rather than taken from the theme, so the picture looks the same in each
 * theme except for `card`. A coin is 26 wide plus a border of 2 on each side, and `next` pulls it
 * 8 to the left: four coins take 30 + 3 * 22 = 96. The row of coins has a fixed height, so the
 * name stays in place when there are none.
 */
const styles = StyleSheet.create({
  poster: { ...POSTER, overflow: 'hidden', backgroundColor: '#170F2E', ...ownSize },
  background: { position: 'absolute', ...POSTER },
  content: { flex: 1, paddingHorizontal: EDGE, paddingTop: EDGE },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  brandName: { fontSize: 17, lineHeight: 22, fontWeight: '700', color: '#FFFFFF' },
  brandText: { flex: 1, fontSize: 11, lineHeight: 14, textAlign: 'right', color: '#FFFFFFB8' },
  card: {
    flexShrink: 1,
    marginTop: 24,
    marginBottom: 16,
    marginHorizontal: -8,
    padding: 16,
    borderRadius: 18,
    overflow: 'hidden',
  },
  coins: { flexDirection: 'row', marginTop: 34, height: 30 },
  coin: { borderRadius: 15, borderWidth: 2, borderColor: '#FFFFFF', backgroundColor: '#FFFFFF' },
  next: { marginLeft: -8 },
  name: { marginTop: 10, fontSize: 24, lineHeight: 30, fontWeight: '700', color: '#FFFFFF' },
  kind: { marginTop: 2, fontSize: 14, lineHeight: 19, color: '#FFFFFFCC' },
  title: { marginTop: 22, fontSize: 14, lineHeight: 19, color: '#FFFFFFCC' },
  figure: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  /** Keeps the height of the largest figure, so that the texts below stay in place under a smaller one. */
  value: { lineHeight: 1.2 * LARGEST, fontWeight: '700', color: '#FFFFFF' },
  coinName: { fontSize: 18, fontWeight: '700', color: '#FFFFFF' },
  wish: { marginTop: 5, fontSize: 14, lineHeight: 19, fontWeight: '700', color: '#FFE0A3' },
  slogan: { marginTop: 6, maxWidth: 300, fontSize: 13, lineHeight: 18, color: '#FFFFFFCC' },
  bottom: { paddingHorizontal: INFOS_EDGE, paddingBottom: 10 },
  infos: {
    flexDirection: 'row',
    gap: INFOS_GAP,
    marginBottom: 10,
    paddingHorizontal: INFOS_EDGE,
    paddingVertical: 10,
    borderRadius: 14,
    backgroundColor: '#0D081AA6',
  },
  info: { flexGrow: 1, flexShrink: 1 },
  infoTitle: { fontSize: 11, lineHeight: 15, color: '#FFFFFFB8' },
  infoValue: { marginTop: 2, lineHeight: 20, fontWeight: '700', color: '#FFFFFF' },
  past: { marginTop: 7, fontSize: 9, lineHeight: 12, textAlign: 'center', color: '#FFFFFF99' },
});

/** Logo, as in the app's icon. */
const Mark = () => (
  <Svg width={28} height={28} viewBox="0 0 1024 1024" fill="none">
    <Path
      d="M230 0H794A230 230 0 0 1 1024 230V794A230 230 0 0 1 794 1024H230A230 230 0 0 1 0 794V230A230 230 0 0 1 230 0Z"
      fill="#FF4F29"
    />
    <Path
      d="M308 324H716L308 699H716"
      stroke="#FFFFFF"
      strokeWidth={102}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

function Figure({ item: { title, value, coin } }: { item: ShareProfitItem }) {
  // The coin's name is estimated at 12 per letter, plus the gap of 6. "USDT" therefore takes 4 *
  // 12 + 6 = 54 from the figure's room.
  const room = coin ? INNER - 12 * coin.length - 6 : INNER;
  // A text of n characters in size s is about 0.6 * n * s wide. Dividing the room by 0.6 first
  // lets the number of characters stand for the width: a room of 300 counts as 500.
  const fontSize = getFitFontSize(room / NARROW, value.length, LARGEST);
  return (
    <>
      <Text style={styles.title}>{title}</Text>
      <View style={styles.figure}>
        <Text testID={sharingIds.figure} style={[styles.value, { fontSize }]}>
          {value}
        </Text>
        {coin && <Text style={styles.coinName}>{coin}</Text>}
      </View>
    </>
  );
}

/** Row of facts. All have the size at which they fit together, since prices of cheap coins are long. */
function Infos({ items }: { items: readonly ShareInfoItem[] }) {
  // Room for the values alone: the width without four edges of 16 and without the gaps between the
  // facts. Three facts have two gaps, so 64 + 24 = 88 is taken off. The caller draws this row only
  // if there is at least one fact.
  const room = POSTER.width - 4 * INFOS_EDGE - INFOS_GAP * (items.length - 1);
  // The values share one line, so they are measured as one joined text. The columns may grow and
  // shrink, so a long value can take more of the line than a short one.
  const fontSize = sizeInRoom(items.map(({ value }) => value).join(''), room, 15);
  return (
    <View style={styles.infos}>
      {items.map(({ title, value }) => (
        <View key={title} style={styles.info}>
          <Text numberOfLines={1} style={styles.infoTitle}>
            {title}
          </Text>
          <Text numberOfLines={1} style={[styles.infoValue, { fontSize }]}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/** Frame for a card of the app. What doesn't fit is cut off at its edge. */
function Card({ children }: { children: ReactElement }) {
  // The card shows a part of the app, so its ground follows the user's theme, unlike the rest of
  // the picture.
  const theme = useTheme();
  return <View style={[styles.card, { backgroundColor: theme.bg }]}>{children}</View>;
}

/**
 * `Poster` takes `data` and `item` for itself and passes the other three on to the foot together.
 * A new property here would therefore reach `PosterFoot` too.
 */
export interface PosterProps {
  data: ShareData;
  /**
   * The figure that this picture shows. Its title also decides which fact is left out as a
   * duplicate.
   */
  item: ShareProfitItem;
  /** Address in the QR code; absent while it isn't known. */
  address: string | undefined;
  /**
   * Invitation code, printed beside the QR code; without one, the foot leaves its line out.
   */
  code: string | undefined;
  /**
   * Hides facts marked `isOwner` as well as the avatar and nickname in the foot. A card is only
   * told of it and must obey by itself.
   */
  isPrivate: boolean;
}

/** Picture to share. For many people it is the first thing that they see of the app. */
export function Poster({ data, item, ...owner }: PosterProps) {
  // Has to stay above the early return for finished pictures: React needs the same hooks in each
  // render, even if an item gains or loses its `picture`.
  const $st = useStr();
  // The defaults cover only absent lists; `card` and `link` stay undefined, and that alone selects
  // the usual layout and the invitation to join.
  const { botName, kind, slogan, coins = [], infoItems = [], link, card } = data;
  if (item.picture) return <ReadyPoster picture={item.picture} />;
  // A fact with the same name as the figure is left out, so that it doesn't stand there twice.
  const infos = infoItems.filter(({ title, isOwner }) => title !== item.title && !(isOwner && owner.isPrivate));
  // Read once per render, so that the snow and the holiday wish appear together. The wish goes by
  // `isLoss`, which means by the background's type and not by the sign in the figure's text.
  const inHolidays = isHoliday();
  return (
    <View style={styles.poster}>
      <PosterSky type={item.backgroundType ?? 'increase1'} />
      {item.background && <Image source={{ uri: item.background }} resizeMode="cover" style={styles.background} />}
      {inHolidays && <Snow />}
      <View style={styles.content}>
        <View style={styles.brand}>
          <Mark />
          <Text style={styles.brandName}>Zorvik</Text>
          <Text style={styles.brandText}>{$st('share_exchange_title')}</Text>
        </View>
        {card ? (
          <Card>{card(owner.isPrivate)}</Card>
        ) : (
          <>
            <View style={styles.coins}>
              {coins.slice(0, MOST_COINS).map((coin, index) => (
                <View key={coin} style={[styles.coin, index > 0 && styles.next]}>
                  <IconCoinMarket target={coin} size={26} />
                </View>
              ))}
            </View>
            <Text numberOfLines={2} style={styles.name}>
              {botName}
            </Text>
            {kind && <Text style={styles.kind}>{kind}</Text>}
            <Figure item={item} />
            {inHolidays && (
              <Text style={styles.wish}>
                {$st(isLoss(item) ? 'christmas_label_decrease' : 'christmas_label_increase')}
              </Text>
            )}
            {slogan && <Text style={styles.slogan}>{slogan}</Text>}
          </>
        )}
      </View>
      <View style={styles.bottom}>
        {infos.length > 0 && <Infos items={infos} />}
        <PosterFoot {...owner} call={$st(link ? 'share_scan_same' : 'share_scan_join')} />
        <Text style={styles.past}>{$st('share_past_results')}</Text>
      </View>
    </View>
  );
}
