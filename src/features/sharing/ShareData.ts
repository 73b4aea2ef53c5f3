import type { ReactElement } from 'react';
import type { Loads } from '@/ui/loading/Loaded';

/** How far a result is above or below nothing, in steps of 50%. */
export type ShareBackgroundImageType =
  'increase1' | 'increase2' | 'increase3' | 'decrease1' | 'decrease2' | 'decrease3';

const STEP = 50;

/** The background that fits a result in percent; nothing while it isn't known. */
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

/** One figure, with a picture of its own: nobody tells amounts who only wants to tell a return. */
export interface ShareProfitItem {
  /** What it is: also the name under which people choose it. */
  title: string;
  /** As the app writes it. */
  value: string;
  /** Of an amount: stands small behind it. */
  coin?: string;
  backgroundType?: ShareBackgroundImageType;
  /** The address of a picture that takes the place of the usual background. */
  background?: string;
  /** One that is ready: nothing else is drawn. */
  picture?: ReadyPicture;
}

/** Whether a picture tells of a loss, also where its own figure is only a part of that. */
export const isLoss = ({ backgroundType }: Pick<ShareProfitItem, 'backgroundType'>): boolean =>
  backgroundType?.startsWith('decrease') ?? false;

/** Something in words about what is shared. */
export interface ShareInfoItem {
  title: string;
  value: string;
  /** It names whoever shows the picture, who may not want that. */
  isOwner?: boolean;
}

/** All that pictures for others tell of one thing. */
export interface ShareData {
  /** The biggest words after the figure: a pair, or a name. */
  botName: string;
  /** What it is, in a few words. */
  kind?: string;
  /** What it does, for people who have never heard of it. */
  slogan?: string;
  /** Coins whose icons stand beside the name. */
  coins?: readonly string[];
  /**
   * In place of name and figure: something that is drawn as the app draws it, such as a post. A private one doesn't name
   * whoever shows it.
   */
  card?: (isPrivate: boolean) => ReactElement;
  /** One picture for each. */
  newProfitItems: readonly ShareProfitItem[];
  /** On every picture, three at most. */
  infoItems?: readonly ShareInfoItem[];
  /**
   * The page of the exchange's web site that shows the same, without the user's code. The QR code leads there, and it can
   * be sent by itself. Where there is none, the QR code invites.
   */
  link?: Loads<string>;
}
