/*
 * Tests the gap between drawing and effects: a view that finishes loading in between must still
 * appear, although the hook itself didn't start that load.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { useLayoutEffect, useState } from 'react';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { BotView } from '../BotKind';
import { registerBotKind } from '../kinds';
import { loadBotView, useBotView } from './useBotView';

const { gridV3 } = ExchangeOrderType;
type Module = { default: BotView<typeof gridV3> };

test('a view that others have loaded while a page was drawn is shown there', async () => {
  // Replaced by the promise's resolver, which lets the test choose the moment of loading.
  let finishLoading = () => {};
  const loading = new Promise<Module>((resolve) => {
    finishLoading = () => resolve({ default: {} } as Module);
  });
  registerBotKind({ orders: { [gridV3]: { name: 'grid_trading_v3', load: () => loading } }, forms: {}, lines: {} });
  const { result } = renderHook(() => {
    const [type, show] = useState('');
    // Layout effects run before the hook's `useEffect`, so loading finishes after the draw that
    // found no view.
    useLayoutEffect(() => {
      if (type) finishLoading();
    }, [type]);
    return { show, view: useBotView(type) };
  });
  // Starts the load from outside the hook, before its type is set.
  void loadBotView(gridV3);
  // Within `act`, the effects would run before anything could load.
  const shown = waitFor(() => expect(result.current.view).toBeDefined());
  result.current.show(gridV3);
  await shown;
});
