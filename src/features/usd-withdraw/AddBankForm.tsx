/*
 * Draws the inputs for a new bank account and holds no state of its own. Values, errors and
 * handlers all come from the `form` object of the caller, and each change goes back through it.
 * Typed fields share one wrapper that ties them to the form by their key, while country, state and
 * document have handlers of their own. Country and state are picked on other pages, which report
 * the choice through a callback.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { FileUploadPicker } from '@/features/uploads';
import { plainKeys } from '@/lib/common/plainKeys';
import type { MessageKey } from '@/locales/en';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { FormField } from '@/ui/inputs/FormField';
import type { TextInputProps } from '@/ui/inputs/TextInput';
import { SelectorField } from '@/ui/selectors/Selector';
import { Text } from '@/ui/text/Text';
import type { BankField } from './bankRules';
import { usdWithdrawIds } from './testIds';
import type { NewBankForm } from './useNewBank';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 24 },
    section: { gap: 12 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/**
 * Part of the form under a heading. It takes the key of the title and translates it itself, so
 * callers pass no finished text.
 */
function Section({ title, children }: { title: MessageKey; children: ReactNode }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {$st(title)}
      </Text>
      {children}
    </View>
  );
}

/**
 * Asks for a keyboard with digits, but doesn't keep other characters out: text can still be
 * pasted, so the number has to be checked as well.
 */
const NUMBER: TextInputProps = { inputMode: 'numeric' };
/**
 * For names and places. Autocorrection is off because it would replace unusual names with common
 * words.
 */
const NAME: TextInputProps = { autoCapitalize: 'words', autoCorrect: false };

interface FieldProps {
  form: NewBankForm;
  /**
   * Key that selects the value, the error, the handlers' target and the test ID, so all of these
   * belong to the same input.
   */
  field: BankField;
  label: MessageKey;
  hint?: MessageKey;
  /**
   * Extra properties for the input. A test ID given here would replace the usual one, but an
   * `onBlur` would not take effect.
   */
  input?: TextInputProps;
}

/**
 * Joins one typed field to the form. The handler for leaving the input is set after `input` is
 * spread, so that no caller can cut off `form.leave`, by which the form learns that the user is
 * done with the field.
 */
function Field({ form, field, label, hint, input }: FieldProps) {
  const $st = useStr();
  return (
    <FormField
      label={$st(label)}
      value={form.typed[field]}
      clean={plainKeys}
      error={form.errorOf(field)}
      hint={hint && $st(hint)}
      onTextChanged={(text) => form.type(field, text)}
      inputProps={{ testID: usdWithdrawIds.field(field), ...input, onBlur: () => form.leave(field) }}
    />
  );
}

/** Form for an account at a bank in the US: its numbers, its holder, and a document that shows whose it is. */
export function AddBankForm({ form }: { form: NewBankForm }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { country, state } = form;
  // The current country goes along as the selected item, and the page hands the new one straight
  // to the form.
  const pickCountry = () =>
    navigate(MainRouterName.AreaCodePage, { isPlace: true, selectItem: country, onChange: form.chooseCountry });
  // Does nothing until a country is chosen, because the page for states needs its code to know
  // which list to show.
  const pickState = () =>
    country &&
    navigate(MainRouterName.StateCodePage, {
      countryCode: country.code,
      selectItem: state,
      onChange: form.chooseState,
    });
  // Country and state aren't among the typed fields, so they bring their errors under their own
  // names. The state is shown only while `form.needsState` holds. The postal code gets capitals
  // instead of the digit keyboard, since some countries use letters in it. The picker takes a
  // single document and starts from the files that the form already has.
  return (
    <View style={styles.form}>
      <Section title="signature_dw_withdraw_bank_info">
        <Field form={form} field="routing" label="fbo_addCard_aba_routing" input={NUMBER} />
        <Field form={form} field="bankName" label="fbo_addCard_aba_bank_name" hint="bank_name_tips" input={NAME} />
        <Field form={form} field="account" label="circledw_addCard_bank_number" input={{ autoCorrect: false }} />
      </Section>
      <Section title="signature_dw_withdraw_profile_info">
        <Field
          form={form}
          field="name"
          label="circledw_addCard_step2_name"
          hint="signature_dw_add_card_name_tips"
          input={NAME}
        />
        <SelectorField
          testID={usdWithdrawIds.field('country')}
          placeholder={$st('circledw_addCard_step2_country')}
          text={country?.name}
          errorText={form.countryError}
          onPress={pickCountry}
        />
        {form.needsState && (
          <SelectorField
            testID={usdWithdrawIds.field('state')}
            placeholder={$st('circledw_bank_select_state')}
            text={state?.name}
            errorText={form.stateError}
            onPress={pickState}
          />
        )}
        <Field form={form} field="city" label="circledw_addCard_step2_city" input={NAME} />
        <Field form={form} field="street" label="circledw_addCard_step2_street" input={NAME} />
        <Field
          form={form}
          field="postalCode"
          label="circledw_addCard_post_code"
          input={{ autoCapitalize: 'characters', autoCorrect: false }}
        />
      </Section>
      <Section title="withdraw_upLoadDoc">
        <Text style={styles.text}>{$st('withdraw_upLoadDocRequireDec')}</Text>
        <View>
          <FileUploadPicker selectionLimit={1} initFileUrlList={form.files} getFileUrlList={form.attach} />
          <FieldNote error={form.fileError} />
        </View>
      </Section>
    </View>
  );
}
