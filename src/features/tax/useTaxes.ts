import { of } from 'rxjs';
import { type GlobalConfig, refreshGlobalConfig, useGlobalConfig } from '@/core/config/configFiles';
import { useAnswer } from '@/lib/common/streamHooks';
import type { Loads } from '@/ui/loading/Loaded';

export type TaxesConfig = NonNullable<GlobalConfig['taxes']>;

/** The year that reports are made for. It comes with the app's configuration, or is asked for. */
export function useTaxes(): Loads<TaxesConfig> {
  const known = useGlobalConfig(({ taxes }) => taxes);
  const asked = useAnswer(`taxes ${known !== undefined}`, () => (known ? of(undefined) : refreshGlobalConfig()));
  // A file without the entry is no better than none.
  return { data: known, failure: known ? undefined : (asked.failure ?? asked.data), reload: asked.reload };
}
