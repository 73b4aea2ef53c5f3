import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Tags that the exchange gives to some of its markets. */
export const ExchangeSymbolTag = { new_listing: 'new_listing' } as const;
export type ExchangeSymbolTag = (typeof ExchangeSymbolTag)[keyof typeof ExchangeSymbolTag];

export const isNewListing = ({ tags }: SymbolRecord): boolean => tags?.includes(ExchangeSymbolTag.new_listing) ?? false;
