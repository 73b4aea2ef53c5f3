/*
 * Tests the page for a new address through what the user sees and presses, with the list of coins,
 * the navigation and the two address book calls replaced. Pages that would open on top are not
 * rendered: a test reads the parameters of the last navigate call and calls the callback in them,
 * as the other page would. Each test opens the page with its own route parameters and, where it
 * matters, with the whitelist switched on.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NEVER, of } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import type { RouteParams } from '@/core/navigation/routes';
import { AssetAPILib, type SavedAddress } from '@/lib/balances/AssetAPILib';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { coinIds } from '@/ui/coins/testIds';
import { openPage } from '@/ui/testing';
import { addressIds } from '../testIds';
import AddressAddPage from './AddressAddPage';

/**
 * The currency is name and protocol joined, as in "USDT" and "TRC20" giving "USDTTRC20". The tests
 * expect this value as the code of the saved address.
 */
const coinOn = (coinName: string, protocol: string): DWCoinInfo =>
  ({ coinName, protocol, currency: coinName + protocol, protocolDisplay: protocol, fullName: '' }) as DWCoinInfo;
const TETHER = coinOn('USDT', 'TRC20');
const DOLLAR_COIN = coinOn('USDC', 'TRC20');
const TRON = 'TQhqRHgEonKEYqudomS8243o3bejg8dt1d';
/**
 * Gives "0x" followed by 40 hexadecimal digits.
 */
const ETHER = `0x${'ab'.repeat(20)}`;
/**
 * Both coins exist on both networks, so choosing a coin alone doesn't settle the network. AVAX is
 * absent on purpose for the first test. The name must begin with "mock", or Jest refuses its use
 * in the mock factory below.
 */
const mockCoins = [coinOn('USDT', 'ERC20'), TETHER, DOLLAR_COIN, coinOn('USDC', 'ERC20')];

jest.mock('@/core/wallet/dwCoins', () => ({ useDWCoins: () => ({ data: mockCoins, reload: () => {} }) }));
// Keeps the rest of the module real and replaces only navigate, whose calls the tests inspect.
jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));

const save = jest.spyOn(AssetAPILib, 'addAddressBookItem');
const book = jest.spyOn(AssetAPILib, 'getAddressBookItems');
/**
 * The async act lets pending promises and state updates finish before the next line looks at the
 * screen.
 */
const press = (id: string) => act(async () => void fireEvent.press(screen.getByTestId(id)));
const type = (id: string, text: string) => act(async () => void fireEvent.changeText(screen.getByTestId(id), text));
const open = (params: object, whitelistStatus: 'on' | 'off' = 'off') =>
  openPage(AddressAddPage, params, { accountInfo: { userId: 'ann', otpState: 'bound', whitelistStatus } as never });

/** Chooses another coin, in place of the page that lists the coins. */
async function chooseCoin(coin: DWCoinInfo): Promise<void> {
  await press(coinIds.choose);
  // If nothing has navigated, params is undefined and the next line throws, so a missing coin page
  // fails the test.
  const [, params] = jest.mocked(navigate).mock.lastCall ?? [];
  await act(async () => (params as unknown as RouteParams['dwCoinSelect']).onResult(coin));
}

beforeEach(() => {
  jest.useFakeTimers();
  // A request that never answers keeps the form busy, which is what the test with two presses on
  // save needs. The reset also drops the calls of the previous test.
  save.mockReset().mockReturnValue(NEVER);
  book.mockReturnValue(of([]));
  jest.mocked(navigate).mockReset();
});
afterEach(() => jest.useRealTimers());

// The address was meant for AVAX, so it must not survive the change to USDT.
it('puts no other coin in the place of one that is not offered, and drops its address with it', async () => {
  open({ coin: 'AVAX', chain: 'MAINNET', coinAddress: '0xAvalanche' });
  expect(screen.getByTestId(coinIds.notOffered)).toBeTruthy();
  await chooseCoin(TETHER);
  expect(screen.getByTestId(coinIds.address).props.value).toBe('');
});

it('asks for the network of another coin, and saves the address once for it', async () => {
  open({});
  await chooseCoin(DOLLAR_COIN);
  // The spaces around address and name are deliberate: the expected call below has both without
  // them.
  await type(coinIds.address, ` ${ETHER} `);
  await type(addressIds.name, ' My wallet ');
  await press(addressIds.save);
  expect(save).not.toHaveBeenCalled();
  await press(coinIds.chain('ERC20'));
  await press(addressIds.save);
  // The second press comes while the first request is still open and must not add a call.
  await press(addressIds.save);
  const address = { coin: 'USDC', code: 'USDCERC20', chain: 'ERC20', address: ETHER, tag: 'My wallet' };
  expect(save.mock.calls).toEqual([[address]]);
});

it('asks for codes where only the whitelist counts, and saves with them', async () => {
  // The chain is in lower case here, yet it has to match the offered "TRC20", as the expected code
  // "USDTTRC20" shows.
  open({ coin: 'USDT', chain: 'trc20', coinAddress: TRON }, 'on');
  await type(addressIds.name, 'Ann');
  await press(addressIds.save);
  expect(save).not.toHaveBeenCalled();
  const [page, params] = jest.mocked(navigate).mock.lastCall ?? [];
  expect([page, params]).toMatchObject(['VerifyCode', { action: 'add_whitelist_address' }]);
  const codes = { otp_code: '123456' };
  // Plays the part of the page that asks for codes. The address is saved only when this request is
  // subscribed to, with the codes as second argument.
  (params as unknown as RouteParams['VerifyCode']).networkRequest(codes).subscribe();
  expect(save).toHaveBeenCalledWith(expect.objectContaining({ code: 'USDTTRC20', address: TRON }), codes);
});

it('tells that a name or an address is taken before it asks for codes', async () => {
  const saved = { address_id: 'a1', coin: 'USDT', chain: 'TRC20', address: TRON, tag: 'Ann' } as SavedAddress;
  book.mockReturnValue(of([saved]));
  open({ coin: 'USDT', chain: 'TRC20' }, 'on');
  // Replaces one letter, which makes a different address, so that only the name clashes at first.
  // The saved address itself follows further down and brings up the other message.
  await type(coinIds.address, TRON.replace('b', 'c'));
  await type(addressIds.name, ' Ann ');
  await press(addressIds.save);
  expect(screen.getByText('Another address has this name. Choose a different one.')).toBeTruthy();
  await type(coinIds.address, TRON);
  await press(addressIds.save);
  expect(screen.getByText('You have saved this address already, as "Ann".')).toBeTruthy();
  // Neither the page for codes nor the request may have been reached.
  expect([jest.mocked(navigate).mock.calls, save.mock.calls]).toEqual([[], []]);
});
