/** Sign between thousands in the device's region, whatever the language of the app. */
export const readGroupingSign = (): string =>
  new Intl.NumberFormat(undefined, { numberingSystem: 'latn' }).format(12345).replace(/\d/g, '');
