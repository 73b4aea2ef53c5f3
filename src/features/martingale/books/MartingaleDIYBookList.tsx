/*
 * Lists the saved ladders of the type given by the route and passes a tapped one to the opener.
 * The page doesn't navigate by itself, so what follows a choice is up to onSelected.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { JumpListPage } from '../parts/JumpListPage';
import { martingaleIds } from '../testIds';
import { useBooks } from './useBooks';

/** The ladders that the user has saved. */
export default function MartingaleDIYBookList() {
  const $st = useStr();
  const { type, onSelected } = useRouteParams<'MartingaleDIYBookList'>();
  const { list, state, refresh } = useBooks(type);
  return (
    <JumpListPage
      title={$st('martingale_DIY_book_menu_title')}
      rows={list.map((book) => ({
        key: book.favourite_id,
        testID: martingaleIds.book(book.title),
        text: book.title,
        // Hands over the whole book, not just its id, so the opener needn't load it again.
        onPress: () => onSelected?.(book),
      }))}
      refreshState={state}
      onRefresh={refresh}
      emptyText={$st('martingale_DIY_setting_book_empty')}
    />
  );
}
