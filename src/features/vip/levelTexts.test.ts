/*
 * Checks the fee table in two ways: the exact texts that feesOf makes from it, in the order of the
 * levels, and the agreement between each level's fees and its discounts.
 */
import { MembershipInfo, VipDiscountInfo } from '@/core/account/membershipLevels';
import { feesOf } from './levelTexts';

it('writes the fees of each level without a rounding error', () => {
  expect(Object.values(MembershipInfo).map((level) => Object.values(feesOf(level)).join(' '))).toEqual([
    '0.05% 0.1%',
    '0.045% 0.09%',
    '0.04% 0.08%',
    '0.035% 0.07%',
    '0.03% 0.06%',
    '0.025% 0.05%',
    '0.02% 0.05%',
    '0.015% 0.05%',
    '0.01% 0.05%',
    '0.05% 0.05%',
    '0.025% 0.05%',
    '0% 0.05%',
  ]);
});

// A discount is the share still paid: 0.9 of the base spot fee 0.0005 is 0.00045.
test.each(Object.values(MembershipInfo))('the fees of %s are its share of the lowest ones', (level) => {
  const { spot, spotDiscount, leverage, leverageDiscount } = VipDiscountInfo[level];
  expect(Number(spot)).toBeCloseTo(0.0005 * spotDiscount, 10);
  expect(Number(leverage)).toBeCloseTo(0.001 * leverageDiscount, 10);
});
