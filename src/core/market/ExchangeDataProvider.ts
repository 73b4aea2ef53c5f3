import { getGlobalQuotationSocketMgr, type QuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { type FutureAPI, futureApi } from '@/lib/trade/api/futureApi';
import { createTradeAPI, publicTradeAPI, type TradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { AccountApiKey } from '../account/accountInfo';
import { apiKey2ExchangeApiKey } from '../balances/balanceKey';
import { RunState, RuntimeStateManager, RuntimeStateName } from '../RuntimeStateManager';

/** The exchange's services for one API key. */
export interface DataProvider {
  api: TradeAPI;
  futureApi: FutureAPI;
}

const publicProvider: DataProvider = { api: publicTradeAPI, futureApi };

/** Access to the exchange for screens: its services, its prices, and the events of the signed-in user. */
export class ExchangeDataProvider {
  static readonly market = ExchangeID.VURUDUZ2;

  static readonly accountWebSocket = new AccountWebSocket({
    stateCallback: (isOpen, message) =>
      RuntimeStateManager.shared.put(
        RuntimeStateName.account_websocket,
        isOpen ? RunState.DONE : RunState.FAILED,
        message,
      ),
  });

  private static latest: DataProvider | undefined;

  static get websocketManager(): QuotationSocketMgr {
    return getGlobalQuotationSocketMgr();
  }

  /** Services for data that needs no sign-in. */
  static getFakeProvider(): DataProvider {
    return publicProvider;
  }

  /** Services for a key; the public ones without a key. The same key gets the same object. */
  static getExchangeDataProvider(apiKey: AccountApiKey | undefined): DataProvider {
    const key = apiKey2ExchangeApiKey(apiKey);
    if (!key) return publicProvider;
    const { latest } = ExchangeDataProvider;
    if (latest?.api.getInnerApiKeyInfo().cloudKeyId === key.cloudKeyId) return latest;
    ExchangeDataProvider.latest = { api: createTradeAPI(key), futureApi };
    return ExchangeDataProvider.latest;
  }

  static getExchangeSymbol({ base, quote }: PairName): SymbolRecord | undefined {
    return SymbolDataProvider.getSymbol(`${base}/${quote}`);
  }
}
