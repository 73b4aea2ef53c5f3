import { useTheme } from '@/core/theme/useTheme';
import { FormField } from '@/ui/inputs/FormField';
import { writeNumber } from '../socialSecurityNumber';
import { identityIds } from '../testIds';

interface Props {
  label: string;
  value: string;
  onChange: (value: string) => void;
  error?: string;
  onLeave?: () => void;
  /** Its ground is another than a page's. */
  isInSheet?: boolean;
}

/** Takes a social security number. No keyboard learns it, nothing offers to keep it. */
export function NumberField({ label, value, onChange, error, onLeave, isInSheet }: Props) {
  const theme = useTheme();
  return (
    <FormField
      label={label}
      value={value}
      clean={writeNumber}
      onTextChanged={onChange}
      error={error}
      {...(isInSheet && { labelStyle: { backgroundColor: theme.dialog } })}
      inputProps={{
        testID: identityIds.number,
        inputMode: 'numeric',
        autoComplete: 'off',
        autoCorrect: false,
        spellCheck: false,
        importantForAutofill: 'no',
        onBlur: onLeave,
      }}
    />
  );
}
