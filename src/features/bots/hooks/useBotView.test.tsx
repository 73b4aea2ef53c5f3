/*
 * Plays the same race through a drawn component: the page is drawn without a view, the load
 * finishes in its layout effect, and the text must still change to "shown".
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { useLayoutEffect, useState } from 'react';
import { Text } from 'react-native';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { BotView } from '../BotKind';
import { registerBotKind } from '../kinds';
import { loadBotView, useBotView } from './useBotView';

const { gridV3 } = ExchangeOrderType;

test('a view that others have loaded while a page was drawn is shown there', async () => {
  let finishLoading = () => {};
  const loading = new Promise<{ default: BotView<typeof gridV3> }>((resolve) => {
    finishLoading = () => resolve({ default: {} as BotView<typeof gridV3> });
  });
  registerBotKind({ orders: { [gridV3]: { name: 'grid_trading_v3', load: () => loading } }, forms: {}, lines: {} });
  // Filled with the state setter when `Page` is drawn, so it works only after `render`.
  let show = (_type: string) => {};
  function Page() {
    const [type, setType] = useState('');
    show = setType;
    useLayoutEffect(() => {
      if (type) finishLoading();
    }, [type]);
    return <Text>{useBotView(type) ? 'shown' : 'waiting'}</Text>;
  }
  render(<Page />);
  // This load stays pending until the page has been drawn with the new type.
  void loadBotView(gridV3);
  const shown = waitFor(() => screen.getByText('shown'));
  show(gridV3);
  await shown;
});
