/*
 * Keeps the state of a form that adds one address to the user's saved ones, and carries out the
 * save. Coin, destination, name and whitelist choice are separate states, while messages are kept
 * by field and cleared when the address or name is typed anew. Submitting checks both fields,
 * builds the request, asks for consent if a memo is missing, and then saves either directly or
 * through the authenticator gate into the whitelist. Refusals on both paths reach the same
 * handler, which puts them at the field they concern.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { checkAddressValid } from '@/core/wallet/addressRules';
import { findCoin, getCoinProtocolTypes, getMemoOrTag } from '@/core/wallet/chains';
import { changingAddresses, findSavedAddress, useAddressBookListData } from '@/core/wallet/savedAddresses';
import { AssetAPILib, type NewAddress } from '@/lib/balances/AssetAPILib';
import { ErrorGenerate, type RequestFailure } from '@/lib/common/failure';
import { text } from '@/lib/common/readers';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { addToWhitelist, checkMaxLength, DUPLICATE_ADDRESS, DUPLICATE_TAG, parseError } from './AddressBookUtils';
import { useAuthenticatorGate } from './useAuthenticatorGate';
import { useDestination } from './useDestination';

const DEFAULT_COIN = 'USDT';

type Field = 'address' | 'name';

/** State of the form for an address that is to be saved. */
export function useNewAddress(coins: readonly DWCoinInfo[]) {
  const params = useRouteParams<'AddressAdd'>();
  const { coin: wanted = DEFAULT_COIN, chain, coinAddress, addressMemo: memo, isWhite } = params;
  const navigation = useNavigation();
  const $st = useStr();
  const { whitelistStatus } = useAccountInfo();
  const whenProtected = useAuthenticatorGate();
  const [isBusy, run] = useOneAttempt();
  // The initializer runs on the first render only, so a later change of `coins` or of the route
  // does not replace the coin that the user sees.
  const [{ coin, isChainOpen }, setChosen] = useState(() => ({
    coin: findCoin(coins, wanted, chain || undefined),
    isChainOpen: false,
  }));
  // An address from the route counts as saved, so it disappears with its memo when the user
  // changes the chain.
  const to = useDestination(coinAddress ? { coin: wanted, chain, address: coinAddress, memo } : undefined);
  const [name, setName] = useState('');
  // While this is `undefined` the user has not decided, and the form follows the whitelist status
  // of the account, even if that changes after the first render. A route with `isWhite: false`
  // counts as undecided too.
  const [joins, setJoins] = useState<boolean | undefined>(isWhite || undefined);
  const joinsWhitelist = joins ?? whitelistStatus === 'on';
  /** What is wrong in each field. Checked when the user leaves the field or saves, never while they type. */
  const [wrong, setWrong] = useState<Partial<Record<Field, string>>>({});
  // Merges into the previous messages, so that noting one field keeps the other's message. Without
  // `what`, the message of the field is cleared.
  const note = (field: Field, what?: string) => setWrong((before) => ({ ...before, [field]: what }));

  // If the address or its name is saved already, the user is told before they enter codes. Until the saved addresses
  // have loaded, only the exchange can tell, after the codes.
  const { data: saved = [] } = useAddressBookListData();
  // A memo counts only if the coin takes one. Text left from another coin then affects neither the
  // search for duplicates nor the request.
  const typedMemo = coin?.withdraw_memo ? to.memo.trim() : '';
  const known =
    coin &&
    findSavedAddress(saved, { coin: coin.coinName, chain: coin.protocol, address: to.address, memo: typedMemo });
  // Names the saved entry if its tag is known, and otherwise says only that the address is saved.
  const savedAs = (dupTag: string | undefined) =>
    dupTag ? $st('duplicate_address_with_name', { dupTag }) : $st('duplicate_address');
  const wrongIn = {
    // Nothing is reported while the chain is open, since the address can only be judged against a
    // chosen chain. A malformed address is reported before a duplicate.
    address: () =>
      coin && !isChainOpen ? (checkAddressValid(to.address, coin, $st) ?? (known && savedAs(known.tag))) : undefined,
    name: () => {
      if (!checkMaxLength(name)) return $st('address_tag_too_long');
      // The entry for this same address is passed over, because it is already reported at the
      // address. The name is compared trimmed, as it is sent.
      return saved.some((each) => each !== known && each.tag === name.trim()) ? $st('duplicate_tag') : undefined;
    },
  };

  // Turns a refusal into a message at the field that caused it. The code is converted first, so
  // that a code given as text matches as well.
  const tellRefusal = (failure: RequestFailure) => {
    parseError(failure);
    const { code, data } = failure;
    if (Number(code) === DUPLICATE_TAG) note('name', $st('duplicate_tag'));
    if (Number(code) !== DUPLICATE_ADDRESS) return;
    note('address', savedAs(text((data as { duplicate_address_tag?: unknown } | undefined)?.duplicate_address_tag)));
  };

  const save = async (address: NewAddress) => {
    // The gate takes a callback and returns nothing, so this path ends before the address is
    // added. Refusals arrive later through `tellRefusal`.
    if (joinsWhitelist) {
      whenProtected('add_address_factor_desc', () => addToWhitelist(address, tellRefusal));
      return;
    }
    try {
      await firstValueFrom(changingAddresses(AssetAPILib.addAddressBookItem(address)));
      toast($st('add_address_success'));
      // The user may have left the page while the request ran, and going back would then close a
      // different page.
      if (navigation.isFocused()) navigation.goBack();
    } catch (error) {
      tellRefusal(ErrorGenerate.formatterError(error));
    }
  };

  const submit = async () => {
    Keyboard.dismiss();
    if (!coin) return;
    if (isChainOpen) {
      toast($st('choose_chain'));
      return;
    }
    // Both checks run before either can stop the save, so that the user sees both mistakes at
    // once. The result replaces all earlier messages.
    const found = { address: wrongIn.address(), name: wrongIn.name() };
    setWrong(found);
    if (found.address || found.name) return;
    // Chain and memo are left out entirely when empty. A protocol "trx" is sent as chain "TRX".
    const address = {
      coin: coin.coinName,
      code: coin.currency,
      address: to.address,
      tag: name.trim(),
      ...(coin.protocol && { chain: coin.protocol.toUpperCase() }),
      ...(typedMemo && { memo: typedMemo }),
    };
    // Only a coin that takes a memo, but was given none, needs the extra consent below.
    if (!coin.withdraw_memo || typedMemo) {
      await save(address);
      return;
    }
    const memoName = { name: getMemoOrTag(coin.coinName) };
    await confirmMoney({
      title: $st('add_address_confirm_memo_title', memoName),
      notes: [$st('add_address_confirm_memo_desc', memoName)],
      agreement: $st('withdraw_address_no_memo', memoName),
      action: $st('immediate_save'),
      // `save` handles the failure of its own request, so `true` is returned after a refusal too,
      // and the reason stands in the form.
      send: async () => {
        await save(address);
        return true;
      },
    });
  };

  return {
    wanted,
    coin,
    isChainOpen,
    to,
    name,
    joinsWhitelist,
    wrong,
    isBusy,
    /**
     * Changes the coin and empties the address, which belongs to the other coin. If the new coin has several networks,
     * the user has to choose one: only they know which the new address takes.
     */
    chooseCoin: (chosen: DWCoinInfo) => {
      // Choosing the same coin again keeps the address that was entered.
      if (chosen.coinName === coin?.coinName) return;
      // The default coin is exempt from the question about the chain: the entry that was chosen is
      // used as it is, however many networks the coin has.
      const hasUsualChain = chosen.coinName === DEFAULT_COIN;
      setChosen({
        coin: chosen,
        isChainOpen: !hasUsualChain && getCoinProtocolTypes(chosen.coinName, coins).length > 1,
      });
      to.empty();
      note('address');
    },
    chooseChain: (chosen: DWCoinInfo) => {
      // While the chain is open, even the entry that is already set must go through, because
      // choosing it is what answers the question.
      if (!isChainOpen && chosen.currency === coin?.currency) return;
      setChosen({ coin: chosen, isChainOpen: false });
      // A typed address stays, but its message goes, since it was judged by the rules of the
      // previous chain.
      to.leaveChain();
      note('address');
    },
    typeAddress: (...typed: Parameters<typeof to.typeAddress>) => {
      to.typeAddress(...typed);
      note('address');
    },
    typeName: (typed: string) => {
      setName(typed);
      note('name');
    },
    setJoins,
    /** Checks a field that the user has left. An empty field is no mistake yet. */
    leave: (field: Field) => note(field, (field === 'address' ? to.address : name) ? wrongIn[field]() : undefined),
    submit: () => run(submit),
  };
}
