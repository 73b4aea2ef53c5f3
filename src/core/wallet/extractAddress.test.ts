/*
 * Feeds scanned texts to `extractAddress`, from bare addresses to links, contract calls and JSON
 * records, and compares the address and memo that come out.
 */
import { extractAddress } from './extractAddress';

// An empty address is expected where a code names no receiver: "transfer?uint256=5" has no
// `address`, so the result must be empty and not the contract "0xToken".
it.each<[scanned: string, address: string, memo?: string]>([
  ['', ''],
  ['0xAb12', '0xAb12'],
  ['bitcoin:bc1qxy?amount=0.5&label=a:b', 'bc1qxy'],
  ['{"address":"tron:Txy","amount":1}', 'Txy'],
  [':kept', ':kept'],
  ['ripple:rxy?amount=5&dt=123456', 'rxy', '123456'],
  ['rxy?dt=123456', 'rxy', '123456'],
  ['stellar:Gxy?label=100%&memo=a%20b&memo_id=', 'Gxy', 'a b'],
  ['stellar:Gxy?memo_id=77', 'Gxy', '77'],
  ['stellar:Gxy?memo=YWJjZA==&memo_type=hash', 'Gxy', 'YWJjZA=='],
  ['web+stellar:pay?destination=Gxy&amount=5&memo=77&memo_type=MEMO_ID', 'Gxy', '77'],
  ['web+stellar:tx?xdr=AAAA', ''],
  ['ethereum:0xAb12@1?value=1e18', '0xAb12'],
  ['ethereum:pay-0xAb12', '0xAb12'],
  ['ethereum:0xToken@1/transfer?uint256=5&address=0xReceiver', '0xReceiver'],
  ['0xToken/transfer?address=0xReceiver', '0xReceiver'],
  ['{"address":"ethereum:0xToken/transfer?address=0xReceiver"}', '0xReceiver'],
  ['ethereum:0xToken@1/transfer?uint256=5', ''],
  ['ethereum:0xToken/approve?address=0xSpender', ''],
  ['{"address":"rxy","tag":123456}', 'rxy', '123456'],
  ['{"address":"ripple:rxy?dt=9"}', 'rxy', '9'],
])('reads "%s" as "%s"', (scanned, ...[address, memo]) => {
  // In rows without a third item `memo` is undefined, so a memo found by mistake fails the test.
  expect(extractAddress(scanned)).toEqual({ address, memo });
});
