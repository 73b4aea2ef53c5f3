/*
 * Checks how texts are loaded, replaced and searched for, with a real store that holds only the
 * language data. Each test starts from fresh modules, since loaded texts and running searches are
 * kept in module variables and would otherwise leak from one test into the next.
 */
import { combineReducers, legacy_createStore } from 'redux';
import { settled } from '@/lib/common/testing';

/** Starts the app's texts anew, with only those that every start loads. */
function startAnew() {
  // The modules are required after this reset, so that they all share the same new store holder
  // and table of texts.
  jest.resetModules();
  const { AppState }: typeof import('../store/AppState') = require('../store/AppState');
  const { LocaleDataStore }: typeof import('./localeSlice') = require('./localeSlice');
  const reducer = combineReducers({ localeData: LocaleDataStore.slice.reducer });
  AppState.store = legacy_createStore(reducer) as unknown as typeof AppState.store;
  const { $st }: typeof import('./translate') = require('./translate');
  const { loadTexts }: typeof import('./texts') = require('./texts');
  // Takes the same action as a change of language, so the reducer swaps the whole table of
  // replacements.
  const replaceTexts = (message: Record<string, string>) =>
    AppState.store?.dispatch({ type: 'refresh_app_language_result', data: { locale: 'en', message } });
  return { $st, loadTexts, replaceTexts, localeData: () => AppState.getState().localeData };
}

describe('texts', () => {
  it('come with the areas that a screen names, and can then have plurals and marks', async () => {
    const { $st, loadTexts } = startAnew();
    expect($st('button_ok')).toBe('OK');
    await loadTexts('markets', 'wireDeposit');
    // A text with marks isn't plain, so this also shows that the message formatter was loaded
    // along with the areas.
    expect($st('deposit_wire_read_email', { email: 'a@b.test' })).toMatch(/ <tag>a@b\.test<\/tag>$/);
    expect($st('column_sorted_up', { column: 'Price' })).toBe('Price, sorted ascending');
    expect($st('account_verify_error', { times: 1 })).toMatch(/ 1 attempt is left\.$/);
  });

  it('that no screen named are found, and what shows them is drawn again', async () => {
    const { $st, localeData } = startAnew();
    const before = localeData();
    // The first call answers the key itself and starts loading all texts.
    expect($st('market_page_tab_new_listing')).toBe('market_page_tab_new_listing');
    await settled();
    expect($st('market_page_tab_new_listing')).toBe('New listings');
    // The search dispatches a copy of the same data: only the new object makes the screens draw
    // again.
    expect(localeData()).not.toBe(before);
  });

  it('of the configuration host replace the built-in ones, unless they ask for a value that the app lacks', async () => {
    const { $st, loadTexts, replaceTexts } = startAnew();
    await loadTexts('withdraw');
    // The app passes `name`, not `memo`, so filling in this replacement throws and the built-in
    // text is used.
    replaceTexts({ button_ok: 'Fine', withdraw_confirm_content_memo: 'No {memo}' });
    expect($st('button_ok')).toBe('Fine');
    expect($st('button_copy')).toBe('Copy');
    expect($st('withdraw_confirm_content_memo', { name: 'memo' })).toMatch(/^You didn't enter a memo\. /);
    // Gives a search time to finish, in case one was started by mistake.
    await settled();
    // No text was missing, so not all texts were loaded.
    expect($st('market_page_tab_new_listing')).toBe('market_page_tab_new_listing');
  });

  it('are asked for again after the network failed', async () => {
    const { $st, loadTexts } = startAnew();
    jest.doMock('@/locales/en/markets.json', () => {
      throw new Error('no network');
    });
    await expect(loadTexts('markets')).rejects.toThrow('no network');
    jest.dontMock('@/locales/en/markets.json');
    // The same loader is asked again, so it must not keep the failed attempt as its result.
    await loadTexts('markets');
    expect($st('market_page_tab_new_listing')).toBe('New listings');
  });
});
