import { extractAddress } from './extractAddress';

it.each([
  ['', ''],
  ['0xAb12', '0xAb12'],
  ['bitcoin:bc1qxy?amount=0.5&label=a:b', 'bc1qxy'],
  ['{"address":"tron:Txy","amount":1}', 'Txy'],
  [':kept', ':kept'],
])('reads "%s" as "%s"', (scanned, address) => expect(extractAddress(scanned)).toBe(address));
