import type { ComponentType } from 'react';

export interface GalleryState {
  /** Name of the state that is shown, such as "disabled" or "long text". */
  title: string;
  /** Draws the state. It is a component of its own, so it may use hooks. */
  render: ComponentType;
  /** Height for parts that fill their space, such as lists and pagers. */
  height?: number;
  /** Whether the part reaches from edge to edge, as headers and rows do. */
  wide?: boolean;
}

/** A part of the UI kit, as the gallery shows it. */
export interface GalleryEntry {
  name: string;
  /** The module to import the part from, such as "@/ui/buttons/PButton". For a page, the call that opens it. */
  from: string;
  use: string;
  states: GalleryState[];
}

export type EntryModule = { entry: GalleryEntry };
