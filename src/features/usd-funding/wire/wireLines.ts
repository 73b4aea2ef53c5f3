/*
 * Turns a bank's wire details and the user's reference into a flat list of titled lines. Every
 * possible line is first written down in display order, with or without a value, and the ones
 * without are then dropped, so the order is kept in one place.
 */
import type { WireDepositBank } from '@/lib/trade/api/dollarCalls';
import type { WireLine } from './BankItem';

/**
 * Lines of the bank details for a wire, in the order in which banks ask for them. Lines that a bank doesn't have are
 * left out.
 */
export function wireLines(bank: WireDepositBank, reference: string): readonly WireLine[] {
  const { beneficiary, beneficiary_bank: at, deposit_message: message } = bank;
  const { address1, address2 } = beneficiary;
  // Redeclares value as optional, so that a line can be listed whether or not the bank has it. The
  // first address line is titled as one of two when there is an address2, and as the whole address
  // when it stands alone.
  const lines: readonly (Omit<WireLine, 'value'> & { value?: string })[] = [
    {
      name: 'reference',
      title: 'deposit_wire_unique_reference_code',
      value: reference,
      isOwn: true,
      warning: 'deposit_wire_unique_reference_code_tip',
    },
    {
      name: 'message',
      title: 'deposit_wire_deposit_message',
      value: message,
      isOwn: true,
      warning: 'deposit_wire_deposit_message_tip',
    },
    { name: 'recipient', title: 'deposit_wire_recipient_name', value: beneficiary.name },
    {
      name: 'address1',
      title: address2 ? 'deposit_wire_address1' : 'deposit_wire_recipient_address',
      value: address1,
    },
    { name: 'address2', title: 'deposit_wire_address2', value: address2 },
    { name: 'account', title: 'deposit_wire_recipient_account_number', value: at.account_number },
    { name: 'bank', title: 'deposit_wire_receiving_bank_name', value: at.name },
    { name: 'bankAddress', title: 'deposit_wire_receiving_bank_address', value: at.address },
    { name: 'routing', title: 'deposit_wire_receiving_bank_aba', value: at.routing_number },
    { name: 'swift', title: 'deposit_wire_receiving_bank_swift_code', value: at.swift_code },
  ];
  // An empty array adds nothing to the result, so flatMap drops a line whose value is undefined or
  // empty. Setting value again tells the type checker that it is a string in the lines that stay.
  return lines.flatMap((line) => (line.value ? { ...line, value: line.value } : []));
}
