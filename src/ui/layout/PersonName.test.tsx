/*
 * Draws the same name for different writers and checks when the official mark appears. The mark
 * must depend on the publisher's type in the store, not on the name.
 */
import { screen } from '@testing-library/react-native';
import { publishTypeEnum } from '@/lib/trade/wireExperts';
import { openPage } from '../testing';
import { PersonName } from './PersonName';

const expert = (user_id: string, publish_type: publishTypeEnum) => ({ user_id, publish_type, followed: false });
/**
 * Ann is listed too, but with another type, so being in the list isn't enough for the mark.
 */
const tradeFollow = {
  publisherList: [expert('house', publishTypeEnum.official), expert('ann', publishTypeEnum.postAndShowOrder)],
};

it.each([
  ['the exchange', 'house', undefined, /^Zorvik.*Official$/],
  ['the exchange, answering somebody: the mark isn’t theirs', 'house', 'Ben', /^Zorvik.*Official.*→ Ben$/],
  ['an expert who calls herself so', 'ann', undefined, /^Zorvik$/],
  ['somebody else who does', '', 'Ben', /^Zorvik.*→ Ben$/],
])('the name of %s', (_, expertId, answered, shown) => {
  openPage(() => <PersonName expertId={expertId} name="Zorvik" answered={answered} style={{}} />, {}, { tradeFollow });
  // Joined in drawing order, so the patterns also check where the mark stands.
  const texts = screen.getAllByText(/./).map(({ props }) => props.children);
  expect(texts.join(' ')).toMatch(shown);
});
