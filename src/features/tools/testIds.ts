/**
 * Test ids that screens and their tests share; option ids embed the option's value.
 */
export const toolIds = {
  scanner: 'scanner',
  scanPicture: 'scanner-picture',
  scanText: 'scanner-text',
  scanUse: 'scanner-use',
  option: (value: string) => `selector-option-${value}`,
  noOption: 'selector-none',
  video: 'video-player',
};
