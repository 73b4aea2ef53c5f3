/*
 * Draws one catalogue entry as a WayRow with the line's title and text translated. The caller
 * decides what a press does, so entries that open a line and entries that choose a mode look the
 * same.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { WayRow } from '@/ui/rows/WayRow';
import type { BotLine } from '../BotKind';
import { createBotIds } from './testIds';

interface Props {
  name: string;
  line: BotLine;
  onPress: () => void;
}

/** Look of an entry in the catalogue of new bots. */
export function BotOptionRow({ name, line, onPress }: Props) {
  const $st = useStr();
  return (
    <WayRow
      testID={createBotIds.line(name)}
      icon={line.icon}
      title={$st(line.title)}
      text={$st(line.text)}
      onPress={onPress}
    />
  );
}
