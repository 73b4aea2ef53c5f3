import { isRecord } from '@/lib/common/isRecord';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { WireStartSignal } from '@/lib/trade/wireAdvice';

export interface IndicatorSignal {
  title: string;
  description: string;
  /** Parameters as the user reads them. */
  parameters: readonly { key: string; label: string; value: string }[];
  /** Parameters as the order service takes them. */
  param: Readonly<Record<string, unknown>>;
}

function parse(text: string): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

/** Signal of an indicator. Each of its parameters has the first value that the service offers for that parameter. */
export function readSignal({ signal_param, lang }: WireStartSignal): IndicatorSignal {
  const texts: Partial<Record<string, string>> = lang ?? {};
  const offered = Object.entries(typeof signal_param === 'string' ? parse(signal_param) : {});
  return {
    title: texts.title ?? UNKNOWN_FIGURE,
    description: texts.description ?? UNKNOWN_FIGURE,
    parameters: offered.map(([key, values]) => ({
      key,
      label: texts[key] ?? UNKNOWN_FIGURE,
      value: Array.isArray(values) ? String(values[0]) : UNKNOWN_FIGURE,
    })),
    param: Object.fromEntries(offered.map(([key, values]) => [key, Array.isArray(values) ? values[0] : values])),
  };
}
