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
  /** The field stands in a sheet, whose background differs from that of a page. */
  isInSheet?: boolean;
}

/**
 * Field for a Social Security number. Keyboards don't learn the number, and password managers don't offer to save it.
 */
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
