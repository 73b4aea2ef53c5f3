/*
 * Declares which parameters the martingale pages take, by adding them to the app's own list of
 * routes. It holds types alone. The pages for a start signal share one callback: the chooser
 * passes it on to the page of the picked signal, which hands the choice straight to whoever opened
 * the chooser.
 */
import type { MartingaleSignal } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { WireStartSignal } from '@/lib/trade/wireAdvice';
import type { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import type { MartingaleDIYBook } from './books/book';

type Configure = (signal: MartingaleSignal) => void;

// Each page is opened with a function, and hands the user's choice back through it.
declare module '@/core/navigation/routes' {
  // TypeScript merges this with the interface of the same name in that module. A page name
  // declared there too must have the same type in both places.
  interface RouteParams {
    /**
     * The scale goes in as the form's text but comes back as a number.
     */
    VolumeScalePicker: { volumeScale: string; onVolumeScaleChanged: (scale: number) => void };
    MartingaleSafetyOrderPicker: {
      safetyOrders: string;
      min: number;
      max: number;
      volumeScale: string;
      onSafetyOrdersChanged: (count: string) => void;
    };
    MartingalePriceRangePicker: {
      symbol: SymbolRecord;
      upStopPrice: string;
      downStopPrice: string;
      onEnter: (lower: string, upper: string) => void;
    };
    /**
     * `curSignal` lets the page for a delay begin with the seconds that are already set.
     */
    MartingaleSignalTypeChoose: { base: string; quote: string; curSignal?: MartingaleSignal; configure: Configure };
    MartingaleSignalImmediately: { configure: Configure };
    MartingaleSignalTimeLapse: { configure: Configure; signal?: MartingaleSignal };
    MartingaleSignalCommon: { configure: Configure; signal: WireStartSignal };
    MartingaleDIYBookList: { type: OrderParamsFavType; onSelected: (book: MartingaleDIYBook) => void };
    /** `haveOperationAuth`: whether the user may delete and apply the ladder. */
    MartingaleDIYBookDetail: {
      item: MartingaleDIYBook;
      onApply?: (book: MartingaleDIYBook) => void;
      haveOperationAuth?: boolean;
    };
  }
}
