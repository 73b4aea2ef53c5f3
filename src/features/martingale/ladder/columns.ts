import { StyleSheet } from 'react-native';

/** Columns of an edited ladder, shared by the titles and the fields below them. */
export const columns = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { width: 26 },
  field: { flex: 1, minWidth: 0 },
});
