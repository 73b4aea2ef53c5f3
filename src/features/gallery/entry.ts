import type { ComponentType } from 'react';

export interface GalleryState {
  /** What is seen: "disabled", "long text". */
  title: string;
  /** Drawn as a component of its own, so it may use hooks. */
  render: ComponentType;
  /** For parts that fill their space, such as lists and pagers. */
  height?: number;
  /** For parts that reach from edge to edge, such as headers and rows. */
  wide?: boolean;
}

/** A part of the UI kit as the gallery shows it. */
export interface GalleryEntry {
  name: string;
  /** The module to import it from, "@/ui/buttons/PButton", or for a page the call that opens it. */
  from: string;
  use: string;
  states: GalleryState[];
}

export type EntryModule = { entry: GalleryEntry };
