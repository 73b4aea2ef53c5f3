/*
 * Shows the inviter's code, or lets a user without an inviter look one up and bind it. The lookup
 * hands code and ratio to `EditReferralCodeSheet`, whose state then switches to the confirmation;
 * going back clears that state. The code is bound only from the confirmation, so a user has seen
 * its discount before anything is set.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { parseInviteError } from '@/core/account/accountErrors';
import { CODE_NOT_FOUND, zorvikInviteObservable, zorvikReferralCodeRatioObservable } from '@/core/account/referrals';
import { getCheckPairListUrl } from '@/core/i18n/articles';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { OneFieldSheet } from '@/ui/sheets/OneFieldSheet';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { ArticleLink } from '@/ui/text/ArticleLink';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { referralIds } from '../testIds';

const LONGEST = 32;
/** The service's error for a wrong invitation code. At the sign-up, the same number means something else. */
const WRONG_CODE = -30016;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { marginTop: 12, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    link: { marginTop: 8 },
    buttons: { marginTop: 24, marginBottom: 14 },
  });

/**
 * Passed from the lookup to the confirmation. The lookup lets no code through without a ratio, so
 * a missing one can only come from the sheet for a code that is already bound.
 */
interface Typed {
  code: string;
  /** Part of the trading fees that the code brings, as a fraction. Absent if the service doesn't say. */
  ratio: number | undefined;
}

function EditReferralSheet({ onFound, onClose }: { onFound: (typed: Typed) => void; onClose: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [text, setText] = useState('');
  const [isBusy, run] = useOneAttempt();
  const look = () =>
    run(async () => {
      // Spaces around a pasted code are dropped, and a text of nothing but spaces ends here
      // without a request. The field's limit of 32 characters still counts those spaces, as
      // trimming happens later.
      const code = text.trim();
      Keyboard.dismiss();
      if (!code) return toast($st('fill_investor_referrals_title'));
      try {
        // Takes the first value and unsubscribes. A stream that ends without a value rejects, so
        // that case lands in the `catch` as well.
        const { ratio } = await firstValueFrom(zorvikReferralCodeRatioObservable(code));
        // Compared with undefined because 0 is a valid ratio: such a code goes on to the
        // confirmation and shows 0%.
        if (ratio === undefined) toast($st('referral_code_not_found'));
        else onFound({ code, ratio });
      } catch (error) {
        // An unknown code can show up as an error or as an answer without a ratio, and both lead
        // to the same message. Other failures show their own.
        const failure = ErrorGenerate.formatterError(error);
        toast(failure.code === CODE_NOT_FOUND ? $st('referral_code_not_found') : failure.message);
      }
    });
  return (
    <>
      <SheetTitle title={$st('fill_investor_referrals_title')} />
      <OneFieldSheet
        label={$st('investor_referrals_code')}
        value={text}
        inputProps={{
          testID: referralIds.field,
          maxLength: LONGEST,
          autoCapitalize: 'none',
          autoCorrect: false,
          returnKeyType: 'next',
        }}
        action={{ text: $st('referral_check_code'), testID: referralIds.next, loading: isBusy, run: look }}
        onChange={setText}
        onClose={onClose}
      >
        <Text style={styles.tip}>{$st('fill_referral_tip')}</Text>
      </OneFieldSheet>
    </>
  );
}

function CodeRows({ code, ratio }: Typed) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  // The ratio is a fraction, so 0.2 becomes 20 and reads "20%". Undefined is passed on as it is,
  // which gives "--" instead of a false 0%.
  const discount = percentText(ratio === undefined ? ratio : new SafeDecimal(ratio).mul(100), { places: 0 });
  return (
    <>
      <LeftRightTextRow leftText={$st('current_referral_code')} rightText={code} />
      <View testID={referralIds.discount}>
        <LeftRightTextRow leftText={$st('charge_discount')} rightText={discount} />
      </View>
      <ArticleLink
        testID={referralIds.pairs}
        text={$st('check_trading_pairs')}
        url={getCheckPairListUrl(locale)}
        style={styles.link}
      />
    </>
  );
}

/** Shows the typed code once more before it is set for good. */
function ReconfirmReferralSheet({ code, ratio, onBack, onClose }: Typed & { onBack: () => void; onClose: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const bind = () =>
    run(async () => {
      // The sheet closes after success or an unknown outcome. After a definite failure it stays
      // open, so the user can try again or go back to another code.
      try {
        await firstValueFrom(zorvikInviteObservable(code));
        toast($st('filled_success'));
        onClose();
      } catch (error) {
        // Has to come before the error is shown as a failure: the code may have been bound
        // although no clear answer arrived, and "failed" could then be untrue. The `return` keeps
        // the failure alert from following.
        if (isOutcomeUnknown(error)) {
          onClose();
          tellOutcomeUnknown({ text: $st('referral_bind_unknown') });
          return;
        }
        // Checked here, ahead of `parseInviteError`, because this number has another meaning at
        // the sign-up.
        const isWrong = ErrorGenerate.formatterError(error).code === WRONG_CODE;
        const content = isWrong ? $st('fill_referrals_error_invitation_code_incorrect') : parseInviteError($st, error);
        SingleAlert({ title: $st('filled_failed'), content, enterText: $st('button_ok') }).subscribe();
      }
    });
  return (
    <>
      <SheetTitle title={$st('reconfirm_referral')} />
      <CodeRows code={code} ratio={ratio} />
      <Text style={styles.tip}>{$st('reconfirm_referral_tips')}</Text>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('referral_other_code'), onPress: onBack },
          { text: $st('referral_use_code'), testID: referralIds.bind, loading: isBusy, onPress: bind },
        ]}
      />
    </>
  );
}

/**
 * Height given to `Loaded` for the code rows; title and button lie outside it.
 */
const ROWS = 60;

/** Shows the code by which the user was invited. */
function BoundReferralSheet({ code, onClose }: { code: string; onClose: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The code is also the key of the answer, so another code asks for its own ratio.
  const answer = useAnswer(code, () => zorvikReferralCodeRatioObservable(code));
  return (
    <>
      <SheetTitle title={$st('referral_bound_title')} />
      <Loaded of={answer} height={ROWS}>
        {({ ratio }) => <CodeRows code={code} ratio={ratio} />}
      </Loaded>
      <ButtonRow style={styles.buttons} buttons={[{ text: $st('button_ok'), onPress: onClose }]} />
    </>
  );
}

interface Props {
  /** Code of the user's inviter; absent if nobody invited them. */
  inviteCode: string | undefined;
  onClose: () => void;
}

/** Sheet about the user's inviter. Users without one can still enter a code, others see what theirs brings. */
export function EditReferralCodeSheet({ inviteCode, onClose }: Props) {
  // Kept here because the sheets for lookup and confirmation replace each other. After going back,
  // the lookup sheet is mounted anew and its field starts empty.
  const [typed, setTyped] = useState<Typed>();
  // Comes first, so an inviter's code wins over a typed one, even if it arrives while the
  // confirmation is open. An empty text counts as no inviter.
  if (inviteCode) return <BoundReferralSheet code={inviteCode} onClose={onClose} />;
  if (!typed) return <EditReferralSheet onFound={setTyped} onClose={onClose} />;
  return <ReconfirmReferralSheet {...typed} onBack={() => setTyped(undefined)} onClose={onClose} />;
}
