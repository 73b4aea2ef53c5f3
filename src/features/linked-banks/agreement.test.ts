/*
 * Builds the request for a purchase that a linked account pays at once, from a store with a fixed
 * IP address and locale. The plain fields are compared as a whole, the signed agreement by two of
 * its entries.
 */
import { legacy_createStore } from 'redux';
import { AppState } from '@/core/store/AppState';
import { achBuyCryptoSubmitDataFormat } from './agreement';

it('sends a purchase with the account that pays, and with what its owner has signed', () => {
  const state = {
    accountInfo: {},
    ipLocale: { data: { ip: '203.0.113.7' } },
    localeData: { locale: 'en', message: {} },
  };
  AppState.store = legacy_createStore(() => state) as unknown as typeof AppState.store;
  const bank = { id: 'a1', routing_number: '021000021', plaid_info: { plaid_institution_name: 'My Bank' } };
  const estimate = {
    quantity: '0.001',
    quantityDisplay: '0.001',
    price: '90000',
    paidPrice: '90000',
    precision: 8,
    sellPrecision: 2,
  };
  const { agreement, ...purchase } = achBuyCryptoSubmitDataFormat({
    ...{ coin: 'BTC', fee: '0.01', estimate },
    ...{ bank, amount: '100', signedAt: 1_800_000_000_000 },
  });
  // `toEqual` refuses unexpected fields. The price goes in as the text '90000' and comes out as
  // the number 90000.
  expect(purchase).toEqual({
    ...{ buy_coin: 'BTC', buy_amount: '0.001', buy_price: 90000, fiat_amount: '100' },
    ...{ channel: 'ACH', channel_fee: '0.01', ach_account_id: 'a1' },
  });
  // The agreement is sent as JSON text, a list of labels and values.
  const signed = JSON.parse(agreement);
  expect(signed).toContainEqual({ label: 'Financial Institution Name', value: 'My Bank' });
  expect(signed).toContainEqual({ label: 'IP Address', value: '203.0.113.7' });
});
