import { View } from 'react-native';
import type { BotLineOfForm, BotLineOfModes } from '../BotKind';
import { BotOptionRow } from './BotOptionRow';

interface Props extends Pick<BotLineOfModes, 'modes'> {
  onChoose: (mode: BotLineOfForm) => void;
}

/** The modes in which a bot from the catalogue can be built. */
export const ModeList = ({ modes, onChoose }: Props) => (
  <View>
    {Object.entries(modes).map(([name, mode]) => (
      <BotOptionRow key={name} name={name} line={mode} onPress={() => onChoose(mode)} />
    ))}
  </View>
);
