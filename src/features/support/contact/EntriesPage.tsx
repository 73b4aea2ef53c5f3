/*
 * Draws a titled, scrolling menu from entries that the caller builds, one row for each, or a
 * notice if there are none. What a press does is up to the entry's own `open`.
 */
import { ScrollView } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import type { IconName } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { MenuRow } from '@/ui/rows/MenuRow';
import { supportIds } from '../testIds';

interface Props {
  title: string;
  /**
   * `name` serves as the row's React key and goes into its test id, so it must be unique within
   * the list.
   */
  entries: readonly { name: string; icon: IconName; title: string; open: () => void }[];
}

export function EntriesPage({ title, entries }: Props) {
  const $st = useStr();
  const { card } = useTheme();
  return (
    <TitledPage title={title}>
      <ScrollView>
        {entries.map(({ name, icon, title: text, open }) => (
          <MenuRow
            key={name}
            icon={icon}
            title={text}
            itemBgColor={card}
            testID={supportIds.entry(name)}
            onPress={open}
          />
        ))}
        {entries.length === 0 && <ListNotice text={$st('no_data')} />}
      </ScrollView>
    </TitledPage>
  );
}
