import type { MartingaleSignal } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { WireStartSignal } from '@/lib/trade/wireAdvice';
import type { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import type { MartingaleDIYBook } from './books/book';

type Configure = (signal: MartingaleSignal) => void;

// Each page hands back what was chosen there with the function that it was opened with.
declare module '@/core/navigation/routes' {
  interface RouteParams {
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
    MartingaleSignalTypeChoose: { base: string; quote: string; curSignal?: MartingaleSignal; configure: Configure };
    MartingaleSignalImmediately: { configure: Configure };
    MartingaleSignalTimeLapse: { configure: Configure; signal?: MartingaleSignal };
    MartingaleSignalCommon: { configure: Configure; signal: WireStartSignal };
    MartingaleDIYBookList: { type: OrderParamsFavType; onSelected: (book: MartingaleDIYBook) => void };
    /** `haveOperationAuth`: it is the user's to delete and to apply. */
    MartingaleDIYBookDetail: {
      item: MartingaleDIYBook;
      onApply?: (book: MartingaleDIYBook) => void;
      haveOperationAuth?: boolean;
    };
  }
}
