/*
 * Checks how the user is told about the failed orders of a ladder. An order whose request timed
 * out may have been placed all the same, so its price has to be named as doubtful, while a refused
 * one is certain to have failed. One order in doubt is enough to change which message is shown.
 */
import { loadTexts } from '@/core/i18n/texts';
import { formatWith, type Translate } from '@/core/i18n/translate';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { en } from '@/locales/testing';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { tellFailures } from './useCreateLadder';

jest.mock('@/ui/alerts/SingleAlert', () => ({ SingleAlert: jest.fn(() => ({ subscribe: jest.fn() })) }));
jest.mock('@/ui/alerts/tellOutcomeUnknown');

/**
 * The code of the error decides here: a timeout leaves the outcome open, the other failure
 * doesn't.
 */
const LOST = ErrorGenerate.generateError(TIME_OUT, 'timeout');
const REFUSED = ErrorGenerate.generateError(-50009, 'refused');
/**
 * Uses the English texts, so the tests see whole sentences with their plurals and not text keys.
 */
const $st: Translate = (key, values) => formatWith({ locale: 'en', message: en }, key, values);
/**
 * Only these two fields are filled in. If tellFailures came to read another one, it would find
 * undefined.
 */
const symbol = { baseDisplay: 'BTC', quote: 'USD' } as SymbolRecord;

const tell = (...failed: [price: string, failure: unknown][]) =>
  tellFailures(
    failed.map(([price, failure]) => ({ price, failure })),
    symbol,
    $st,
  );

// Plurals come with the first texts.
beforeAll(() => loadTexts());
beforeEach(() => jest.clearAllMocks());

test.each<[string, [string, unknown][], string[], string[]]>([
  [
    'all are in doubt',
    [
      ['50000', LOST],
      ['51000', LOST],
    ],
    ['50,000, 51,000 USD', 'If they were placed, you see them'],
    [],
  ],
  [
    'some are in doubt',
    [
      ['50000', REFUSED],
      ['51000', LOST],
    ],
    ['51,000 USD', '50,000', 'If it was placed, you see it'],
    ['50,000, '],
  ],
])('when %s, the prices whose orders may stand are named', (_case, failed, named, never) => {
  tell(...failed);
  expect(SingleAlert).not.toHaveBeenCalled();
  // If the message was never shown, the text is empty and the search for the expected words fails.
  const { text = '' } = jest.mocked(tellOutcomeUnknown).mock.calls[0]?.[0] ?? {};
  for (const words of named) expect(text).toContain(words);
  // In the mixed case 50,000 must appear, but not followed by a comma and a space, which would
  // list it together with the doubtful 51,000.
  for (const words of never) expect(text).not.toContain(words);
});

test('refused orders are in no doubt', () => {
  tell(['50000', REFUSED]);
  expect(tellOutcomeUnknown).not.toHaveBeenCalled();
  expect(SingleAlert).toHaveBeenCalledWith(expect.objectContaining({ content: expect.stringContaining('50,000') }));
});
