import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { FuturesTrade } from './FuturesTrade';

/**
 * Bot with a single position. Its record says "open" until the money is paid back; its steps tell that it is closing.
 */
export class SimpleFuture extends FuturesTrade {
  override record(): WireBotRecord {
    const record = super.record();
    return this.isRunning ? { ...record, status: OrderExternalStatus.open } : record;
  }
}
