/*
 * Puts a switch at the right end of a menu row and gives it the row's title as its label for
 * screen readers. While the value is undefined, the switch shows off and is disabled, so a press
 * can't change a setting that isn't known yet.
 */
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import type { IconName } from '@/ui/icons/Icon';
import { MenuRow } from '@/ui/rows/MenuRow';

interface Props {
  icon?: IconName;
  title: string;
  /** Undefined until the setting is known. */
  value: boolean | undefined;
  testID: string;
  onChange: (value: boolean) => void;
}

export const SwitchRow = ({ icon, title, value, testID, onChange }: Props) => (
  <MenuRow
    icon={icon}
    title={title}
    rightView={
      <ZorvikSwitch
        accessibilityLabel={title}
        testID={testID}
        value={value ?? false}
        disabled={value === undefined}
        onValueChange={onChange}
      />
    }
  />
);
