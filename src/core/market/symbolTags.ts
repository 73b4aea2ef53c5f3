import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Words that the exchange puts on some of its markets. */
export const ExchangeSymbolTag = { new_listing: 'new_listing' } as const;
export type ExchangeSymbolTag = (typeof ExchangeSymbolTag)[keyof typeof ExchangeSymbolTag];

export const isNewListing = ({ tags }: SymbolRecord): boolean => tags?.includes(ExchangeSymbolTag.new_listing) ?? false;
