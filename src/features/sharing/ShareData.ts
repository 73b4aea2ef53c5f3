import type { ReactElement } from 'react';
import type { Loads } from '@/ui/loading/Loaded';

/** Backgrounds by the result: how far it is above or below 0, in steps of 50%. */
export type ShareBackgroundImageType =
  'increase1' | 'increase2' | 'increase3' | 'decrease1' | 'decrease2' | 'decrease3';

const STEP = 50;

/** Background that fits a result in percent; nothing while the result isn't known. */
export function getShareBackgroundType(percent: number | undefined): ShareBackgroundImageType | undefined {
  if (percent === undefined || !Number.isFinite(percent)) return undefined;
  const band = Math.min(Math.floor(Math.abs(percent) / STEP) + 1, 3) as 1 | 2 | 3;
  return `${percent < 0 ? 'decrease' : 'increase'}${band}`;
}

export interface ReadyPicture {
  address: string;
  width: number;
  height: number;
}

/** A figure to share. Each has a picture of its own, so that users who share a return don't have to show an amount. */
export interface ShareProfitItem {
  /** Name of the figure, by which the user chooses it, too. */
  title: string;
  /** Text of the figure. */
  value: string;
  /** Coin of an amount, drawn small behind it. */
  coin?: string;
  backgroundType?: ShareBackgroundImageType;
  /** Address of a picture that replaces the usual background. */
  background?: string;
  /** A finished picture, so that nothing else is drawn. */
  picture?: ReadyPicture;
}

/**
 * Whether a picture has the background of a loss. Its own figure can be a gain, if that is only a part of the result.
 */
export const isLoss = ({ backgroundType }: Pick<ShareProfitItem, 'backgroundType'>): boolean =>
  backgroundType?.startsWith('decrease') ?? false;

/** A fact about what is shared, with its name. */
export interface ShareInfoItem {
  title: string;
  value: string;
  /** The fact names the user who shares the picture. It is left out if they don't want to be named. */
  isOwner?: boolean;
}

/** Data for the pictures that share a bot, an investment or a post. */
export interface ShareData {
  /** Id of the order that is shared. Posts have none. */
  orderId?: string;
  /** Name of what is shared, such as a pair. Apart from the figure, it has the largest letters. */
  botName: string;
  /** Type of what is shared, in a few words. */
  kind?: string;
  /** Sentence on what the bot or product does, for people who have never heard of it. */
  slogan?: string;
  /** Coins whose icons stand beside the name. */
  coins?: readonly string[];
  /**
   * Draws something as it looks in the app, such as a post, in place of name and figure. If `isPrivate`, it must not
   * name the user who shares it.
   */
  card?: (isPrivate: boolean) => ReactElement;
  /** Figures to choose from, each with a picture of its own. */
  newProfitItems: readonly ShareProfitItem[];
  /** Facts on each picture, three at most. */
  infoItems?: readonly ShareInfoItem[];
  /**
   * Page of the exchange's website that shows the same, without the user's invitation code. The QR code leads there,
   * and the link can be sent by itself. Without it, the QR code leads to an invitation.
   */
  link?: Loads<string>;
}
