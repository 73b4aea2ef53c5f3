import { type ReactElement, type ReactNode, useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { BehaviorSubject, catchError, firstValueFrom, of } from 'rxjs';
import { onSignOut, untilSignOut } from '@/core/account/signedInUser';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { unlessOffline } from '@/lib/common/request';
import { useSubject } from '@/lib/common/streamHooks';
import { ButtonRow } from '../buttons/ButtonRow';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Level, showLayer } from '../overlays/RootLayer';
import { overlayIds } from '../overlays/testIds';
import { toastError } from '../overlays/toast';
import { useRoom } from '../overlays/useRoom';
import { LeftRightTextRow } from '../rows/LeftRightTextRow';
import { Notes } from '../text/Notes';
import { Text } from '../text/Text';
import { useOneAttempt } from '../useOneAttempt';
import { BottomSheet, SHEET_LEAVE_TIME } from './BottomSheet';
import { Checkbox } from './Checkbox';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 24 },
    content: { gap: 16 },
    leaves: { alignItems: 'center', gap: 2 },
    amount: { lineHeight: 36, fontWeight: '700', textAlign: 'center', color: theme.accent },
    from: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    fact: { marginTop: 0, paddingVertical: 6 },
    factTitle: { color: theme.accentSub },
    link: { minHeight: 32, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2 },
    linkText: { fontSize: 13, fontWeight: '500', color: theme.primary },
    foot: { paddingBottom: 28 },
    tick: { marginTop: 16 },
    buttons: { marginTop: 20 },
  });

export interface MoneyFact {
  /** Name of the fact in test ids. */
  name: string;
  title: string;
  value: string | ReactElement;
}

/** Link to another place. The question closes first. */
export interface MoneyLink {
  /** Name of the link in test ids. */
  name: string;
  text: string;
  open: () => void;
}

type Lines = readonly (string | false | undefined)[];

/** The question that the user reads before money moves. Parts that aren't given aren't shown. */
export interface MoneyQuestion {
  /** The question itself, such as "Start this bot?" */
  title: string;
  /** Amount that leaves the account or a bot, with its coin: "1,000 USDT". */
  leaves?: string;
  /** Place that the amount comes from, if it isn't the balance. */
  from?: string;
  facts?: readonly MoneyFact[];
  /** Content that doesn't fit into `facts`, such as a chart or a table. */
  children?: ReactNode;
  /** Sentences about what happens with the money, and what can go wrong. */
  notes?: Lines;
  /** Reasons against moving the money now. */
  warnings?: Lines;
  links?: readonly MoneyLink[];
  /** Statement that the user must tick before the money can move. */
  agreement?: string;
  /** Label of the button that moves the money, such as "Start bot". */
  action: string;
  /** False while something important isn't known, such as the price of an offer that has run out. */
  isReady?: boolean;
  /**
   * Moves the money with the figures that were shown at the press, and tells the user the result. Answers true when the
   * question is settled; otherwise it stays open for another try. After a lost answer there must be no other try.
   */
  send: () => Promise<boolean>;
}

/** Font size for an amount. Long amounts get smaller letters: cut off, they would read as another amount. */
function fontSizeOf(amount: string): number {
  const longest = Math.max(...amount.split(' ').map(({ length }) => length));
  if (longest > 22) return 18;
  return longest > 16 ? 22 : 28;
}

function Leaves({ amount, from }: { amount: string; from?: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View accessible style={styles.leaves}>
      <Text testID={overlayIds.leaves} style={[styles.amount, { fontSize: fontSizeOf(amount) }]}>
        {amount}
      </Text>
      <Text style={styles.from}>{from ?? $st('money_from_balance')}</Text>
    </View>
  );
}

function Link({ link, disabled, onLeave }: { link: MoneyLink; disabled: boolean; onLeave: () => void }) {
  const styles = useStyle(createStyles);
  const open = () => {
    onLeave();
    link.open();
  };
  return (
    <TouchableOpacity testID={overlayIds.link(link.name)} disabled={disabled} style={styles.link} onPress={open}>
      <Text style={styles.linkText}>{link.text}</Text>
      <Icon name="chevronRight" size={14} color={String(styles.linkText.color)} />
    </TouchableOpacity>
  );
}

/**
 * Checks the connection first, so that the user hears at once that there is none. Other checks before the money moves
 * would keep them waiting.
 */
function canSend(): Promise<boolean> {
  const connected = unlessOffline(of(true)).pipe(
    untilSignOut(),
    catchError((failure) => {
      toastError(failure);
      return of(false);
    }),
  );
  return firstValueFrom(connected, { defaultValue: false });
}

/** A question whose figures change while it is open, and the stream of the values that they are made of. */
export type LiveQuestion<Question, Now> = [question: (now: Now) => Question, live: BehaviorSubject<Now>];

/**
 * Window height below which the buttons scroll with the text. In a low window, as after zooming in, fixed buttons would
 * leave no room for the warnings.
 */
const ROOM_FOR_ALL = 480;

interface Props {
  ask: (now: unknown) => MoneyQuestion;
  live: BehaviorSubject<unknown>;
  /** Called when the question ends. `failure` holds the error that `send` has thrown. */
  onEnd: (isSent: boolean, failure?: { error: unknown }) => void;
}

function MoneySheet({ ask, live, onEnd }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const [isAgreed, setAgreed] = useState(false);
  const latest = useSubject(live);
  const [pressed, setPressed] = useState<{ now: unknown }>();
  // The figures stop changing at the press: money that has left the balance since then must not look missing. They go
  // on if the question stays open for another try.
  const { now } = pressed ?? { now: latest };
  const {
    title,
    leaves,
    from,
    facts = [],
    children,
    notes = [],
    warnings = [],
    links = [],
    agreement,
    ...question
  } = ask(now);
  useEffect(() => onSignOut(() => onEnd(false)), [onEnd]);
  // Measured from the layout: in phones' browsers the height of the window shrinks with the keyboard, which would hide
  // the buttons.
  const { whole, onLayout } = useRoom();
  const isLow = whole < ROOM_FOR_ALL;
  const leave = () => onEnd(false);
  const send = () =>
    run(async () => {
      setPressed({ now });
      try {
        if ((await canSend()) && (await question.send())) onEnd(true);
        else setPressed(undefined);
      } catch (error) {
        onEnd(false, { error });
      }
    });
  const foot = (
    <View style={styles.foot}>
      {agreement && (
        <Checkbox
          checked={isAgreed}
          disabled={isBusy}
          text={agreement}
          testID={overlayIds.tick}
          style={styles.tick}
          onChange={setAgreed}
        />
      )}
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('trade_cancel'), disabled: isBusy, onPress: leave },
          {
            text: question.action,
            loading: isBusy,
            disabled: question.isReady === false || (!!agreement && !isAgreed),
            onPress: send,
          },
        ]}
      />
    </View>
  );
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none" onLayout={onLayout}>
      {/* The question stays open until the request is answered: leaving wouldn't take the request back. */}
      <BottomSheet dismissOnPanDown={!isBusy} onClose={leave} onBack={isBusy ? () => true : undefined}>
        <View testID={overlayIds.money} style={styles.body}>
          <SheetTitle title={title} />
          <SheetScrollView fits contentContainerStyle={styles.content}>
            {leaves !== undefined && <Leaves amount={leaves} from={from} />}
            {facts.length > 0 && (
              <View>
                {facts.map(({ name, title: factTitle, value }) => (
                  <View key={name} testID={overlayIds.fact(name)}>
                    <LeftRightTextRow
                      leftText={factTitle}
                      rightText={value}
                      leftTextStyle={styles.factTitle}
                      style={styles.fact}
                    />
                  </View>
                ))}
              </View>
            )}
            {children}
            {/* Warnings stand above the notes: on small phones the last lines are only seen after scrolling. */}
            {warnings.some(Boolean) && <Notes testID={overlayIds.warnings} lines={warnings} isWarning />}
            {notes.some(Boolean) && <Notes lines={notes} />}
            {links.length > 0 && (
              <View>
                {links.map((link) => (
                  <Link key={link.name} link={link} disabled={isBusy} onLeave={leave} />
                ))}
              </View>
            )}
            {isLow && foot}
          </SheetScrollView>
          {!isLow && foot}
        </View>
      </BottomSheet>
    </View>
  );
}

const NOTHING = new BehaviorSubject<unknown>(undefined);

/**
 * Asks the one question before money moves. Answers, once it has closed, whether the money was sent. Errors that `send`
 * throws reach the caller. For figures that follow prices while the question is open, a page passes them on with
 * `useHandedOn`.
 */
export function confirmMoney(question: MoneyQuestion): Promise<boolean>;
export function confirmMoney<Now>(...question: LiveQuestion<MoneyQuestion, Now>): Promise<boolean>;
export function confirmMoney(
  question: MoneyQuestion | ((now: unknown) => MoneyQuestion),
  live: BehaviorSubject<unknown> = NOTHING,
): Promise<boolean> {
  Keyboard.dismiss();
  return new Promise((resolve, reject) => {
    const layer = showLayer(
      <MoneySheet
        ask={typeof question === 'function' ? question : () => question}
        live={live}
        onEnd={(isSent, failure) => {
          layer.destroy();
          if (failure) reject(failure.error);
          else resolve(isSent);
        }}
      />,
      { level: Level.sheet, leaveTime: SHEET_LEAVE_TIME, onGone: () => resolve(false) },
    );
  });
}
