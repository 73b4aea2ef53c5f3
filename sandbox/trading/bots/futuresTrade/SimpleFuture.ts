import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { FuturesTrade } from './FuturesTrade';

/** One position. It counts as open until its money is back: that it is closing, its own steps tell. */
export class SimpleFuture extends FuturesTrade {
  override record(): WireBotRecord {
    const record = super.record();
    return this.isRunning ? { ...record, status: OrderExternalStatus.open } : record;
  }
}
