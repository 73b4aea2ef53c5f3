/*
 * Lists bots and links in titled groups for a sheet. Within a group the names are looked up
 * through lineOf and drawn first, and the links follow. Both kinds of entry close the sheet before
 * they do their own action.
 */
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { MessageKey } from '@/locales/en';
import type { BotLine, Operation } from '../BotKind';
import { ActionSheetItem } from '../operations/ActionSheetItem';
import { BotOptionGroup } from './BotOptionGroup';
import { useOpenLine } from './useOpenLine';

export interface BotMenuGroup {
  title: MessageKey;
  /** Entries in the catalogue of new bots, by name. */
  lines?: readonly string[];
  /**
   * A group with neither lines nor links still shows its title, as both default to empty lists.
   */
  links?: readonly Operation[];
}

/**
 * A component of its own because useOpenLine is a hook: called inside the map below, it would run
 * a varying number of times per render.
 */
function LineItem({ name, line, onClose }: { name: string; line: BotLine; onClose: () => void }) {
  const open = useOpenLine(line);
  const run = () => {
    onClose();
    open();
  };
  return <ActionSheetItem operation={{ type: name, name: line.title, icon: line.icon, run }} />;
}

interface Props {
  groups: readonly BotMenuGroup[];
  lineOf: (name: string) => BotLine | undefined;
  onClose: () => void;
}

/** All groups of bots at a glance. */
export function BotMenuSheet({ groups, lineOf, onClose }: Props) {
  const $st = useStr();
  return (
    <View>
      {groups.map(({ title, lines = [], links = [] }) => (
        <BotOptionGroup key={title} title={$st(title)}>
          {lines.map((name) => {
            // An unknown name gives undefined, which React draws as nothing, so the entry just
            // drops out.
            const line = lineOf(name);
            return line && <LineItem key={name} {...{ name, line, onClose }} />;
          })}
          {links.map((link) => (
            <ActionSheetItem
              key={link.type}
              operation={{
                ...link,
                // Has to come after the spread of link, or the link's own run would win and the
                // sheet would stay open.
                run() {
                  onClose();
                  link.run();
                },
              }}
            />
          ))}
        </BotOptionGroup>
      ))}
    </View>
  );
}
