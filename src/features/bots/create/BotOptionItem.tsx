import type { BotLine } from '../BotKind';
import { BotOptionRow } from './BotOptionRow';
import { useOpenLine } from './useOpenLine';

/** Entry in the catalogue of new bots. */
export const BotOptionItem = ({ name, line }: { name: string; line: BotLine }) => (
  <BotOptionRow name={name} line={line} onPress={useOpenLine(line)} />
);
