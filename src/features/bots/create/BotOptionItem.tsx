import type { BotLine } from '../BotKind';
import { BotOptionRow } from './BotOptionRow';
import { useOpenLine } from './useOpenLine';

/** A bot of the catalogue. */
export const BotOptionItem = ({ name, line }: { name: string; line: BotLine }) => (
  <BotOptionRow name={name} line={line} onPress={useOpenLine(line)} />
);
