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

/** Texts for failures of the bot and order services. None of these functions throws. */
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
