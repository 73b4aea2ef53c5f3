import { AppConstants } from './AppConstants';

test('days begin where the phone is now, also after clocks have been changed', () => {
  const offset = jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300);
  expect(AppConstants.tzOffset).toBe(-18_000);
  offset.mockReturnValue(240);
  expect(AppConstants.tzOffset).toBe(-14_400);
});
