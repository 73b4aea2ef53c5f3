import {
  queryOrderErrorMessage,
  queryOrderErrorMessageLocal,
  translateGridErrMsgInfo,
  translateGridErrMsgTitle,
} from './closeReasons';
import { formatterToString } from './serviceError';
import { parseCreateOrderError, parseRemoteCountryCodeToString, parseTradeError } from './tradeErrors';
import {
  getTransferErrorMessage,
  parseOrderCancelError,
  queryFMOperationError,
  queryFsaOperationError,
} from './transferErrors';

/** The one text that a screen shows for a failed call of the bot and order services. Nothing here throws. */
export const ParseErrorUtils = {
  formatterToString,
  parseTradeError,
  parseCreateOrderError,
  queryOrderErrorMessage,
  queryOrderErrorMessageLocal,
  getTransferErrorMessage,
  queryFsaOperationError,
  translateGridErrMsgTitle,
  translateGridErrMsgInfo,
  parseRemoteCountryCodeToString,
  queryFMOperationError,
  parseOrderCancelError,
};
