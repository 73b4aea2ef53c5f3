import { StyleSheet } from 'react-native';

/** The titles of an edited ladder stand above its fields. */
export const columns = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { width: 26 },
  field: { flex: 1, minWidth: 0 },
});
