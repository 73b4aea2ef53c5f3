import { existingBotsOf } from '@/features/bots';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import type { IconName } from '@/ui/icons/Icon';
import { IconCircle } from '@/ui/icons/IconCircle';

/** Size of icons in lists of assets, the same for coins and for all else. */
export const ICON_SIZE = 28;

export const CircleIcon = ({ name }: { name: IconName }) => <IconCircle name={name} size={ICON_SIZE} iconSize={16} />;

/** Icon of a bot's coin or, for bots with several coins, of the bot's type. */
export function BotIcon({ type, coin }: { type: string; coin: string | undefined }) {
  const icon = existingBotsOf(type)?.icon;
  return icon || !coin ? <CircleIcon name={icon ?? 'bot'} /> : <IconCoinMarket target={coin} size={ICON_SIZE} />;
}
