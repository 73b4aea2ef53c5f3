import { of } from 'rxjs';
import { type GlobalConfig, refreshGlobalConfig, useGlobalConfig } from '@/core/config/configFiles';
import { useAnswer } from '@/lib/common/streamHooks';
import type { Loads } from '@/ui/loading/Loaded';

export type TaxesConfig = NonNullable<GlobalConfig['taxes']>;

/** Year for which reports are made, from the app's configuration. If it isn't there yet, the configuration is read. */
export function useTaxes(): Loads<TaxesConfig> {
  const known = useGlobalConfig(({ taxes }) => taxes);
  const asked = useAnswer(`taxes ${known !== undefined}`, () => (known ? of(undefined) : refreshGlobalConfig()));
  // A configuration without the year counts as a failure.
  return { data: known, failure: known ? undefined : (asked.failure ?? asked.data), reload: asked.reload };
}
