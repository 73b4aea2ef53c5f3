/*
 * Checks `firebaseIdOf` before a push token is stored, with a token whose first 22 characters
 * precede a colon, and with one of another form.
 */
import { RuntimeStateManager, RuntimeStateName } from '@/core/RuntimeStateManager';
import { firebaseIdOf } from './firebaseId';

test.each([
  ['cAb3-_x9TQmZ0123456789:APA91bHun4', 'cAb3-_x9TQmZ0123456789'],
  ['a token of another kind', undefined],
])('of "%s" the installation is %s', (token, id) => {
  const states = new RuntimeStateManager();
  expect(firebaseIdOf(states.getStateList())).toBeUndefined();
  states.put(RuntimeStateName.pushToken, 2, token);
  expect(firebaseIdOf(states.getStateList())).toBe(id);
});
