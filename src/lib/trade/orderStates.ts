import { ExchangeOrderStatus, OrderExternalStatus } from './wireOrderStates';

/**
 * The state that is shown for a server's status. An exchange order that was canceled after it had traded counts as
 * filled; for bots, `hasFills` is always false.
 */
export function convertState(status: string | null | undefined, hasFills: boolean): ExchangeOrderStatus {
  switch (status) {
    case OrderExternalStatus.open:
    case OrderExternalStatus.prepare:
    case OrderExternalStatus.pending:
      return ExchangeOrderStatus.submitted;
    case OrderExternalStatus.closed:
    case OrderExternalStatus.partialFilled:
      return ExchangeOrderStatus.filled;
    case OrderExternalStatus.preCancel:
    case OrderExternalStatus.canceling:
      return ExchangeOrderStatus.canceling;
    case OrderExternalStatus.canceled:
      return hasFills ? ExchangeOrderStatus.filled : ExchangeOrderStatus.canceled;
    default:
      return ExchangeOrderStatus.canceled;
  }
}

/** Whether an order or bot in this state is still running. */
export function handleState(state: ExchangeOrderStatus): boolean {
  return state === ExchangeOrderStatus.submitted || state === ExchangeOrderStatus.canceling;
}

export const isBotRunning = (status: string | null | undefined): boolean => handleState(convertState(status, false));

/**
 * Whether an order or bot is open. A missing state counts as open. A partly filled order is open, too: it waits for the
 * rest.
 */
export const isOrderOpen = (status: string | null | undefined): boolean =>
  !status || status === OrderExternalStatus.partialFilled || isBotRunning(status);
