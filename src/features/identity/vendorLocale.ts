/** The vendor's name for a language. For traditional Chinese it differs from the app's. */
export function vendorLocale(locale: string): string {
  const name = locale.toLowerCase();
  if (!name.startsWith('zh')) return name;
  return name === 'zh' || name === 'zh-cn' ? 'zh' : 'zorviktw';
}
