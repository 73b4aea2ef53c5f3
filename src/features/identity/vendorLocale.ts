/** The vendor's name of a language: it has one of its own for traditional Chinese. */
export function vendorLocale(locale: string): string {
  const name = locale.toLowerCase();
  if (!name.startsWith('zh')) return name;
  return name === 'zh' || name === 'zh-cn' ? 'zh' : 'zorviktw';
}
