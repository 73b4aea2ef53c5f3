/*
 * Checks which lines wireLines yields and in which order, by comparing their names alone.
 */
import { wireLines } from './wireLines';

const account = { name: 'First Test Bank', account_number: '000987654321', routing_number: '011000015' };
/**
 * The parameter type is taken from wireLines itself, so the samples have to be banks that it
 * accepts.
 */
const names = (bank: Parameters<typeof wireLines>[0]) => wireLines(bank, 'ZV7').map(({ name }) => name);

it('has a line for whatever a bank asks for, and no empty ones', () => {
  const beneficiary = { name: 'Trust', address1: '1 Street' };
  // Without a message, second address, bank address and SWIFT code, 6 of the 10 possible lines
  // remain.
  const short = ['reference', 'recipient', 'address1', 'account', 'bank', 'routing'];
  expect(names({ beneficiary, beneficiary_bank: account })).toEqual(short);
  const long = {
    beneficiary: { ...beneficiary, address2: 'San Francisco' },
    beneficiary_bank: { ...account, address: '2 Road', swift_code: 'FTBKUS33' },
    deposit_message: 'For further credit',
  };
  expect(names(long)).toEqual([
    ...['reference', 'message', 'recipient', 'address1', 'address2'],
    ...['account', 'bank', 'bankAddress', 'routing', 'swift'],
  ]);
});
