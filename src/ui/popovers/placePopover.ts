export interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type Placement = 'above' | 'below';
/** How a popover lines up with its anchor: by their left ends, or by their middles. */
export type Alignment = 'start' | 'center';

/** Free space between a popover and the edges of the screen. */
const EDGE = 8;

const between = (least: number, value: number, most: number): number => Math.max(least, Math.min(value, most));

/**
 * Place for a popover that touches its anchor. It goes to the wanted side, or to the other side if only that has room,
 * and keeps off the screen's edges. `pointer` is the middle of the anchor, measured from the popover's left end.
 */
export function placePopover(
  anchor: Area,
  size: Pick<Area, 'width' | 'height'>,
  room: Area,
  placement: Placement,
  gap: number,
  align: Alignment = 'start',
) {
  const above = anchor.y - gap - size.height;
  const below = anchor.y + anchor.height + gap;
  const fits = {
    above: above >= room.y + EDGE,
    below: below + size.height <= room.y + room.height - EDGE,
  };
  const other = placement === 'above' ? 'below' : 'above';
  const side = !fits[placement] && fits[other] ? other : placement;
  const start = align === 'center' ? anchor.x + (anchor.width - size.width) / 2 : anchor.x;
  const left = between(room.x + EDGE, start, Math.max(room.x + EDGE, room.x + room.width - EDGE - size.width));
  const top = between(room.y + EDGE, side === 'above' ? above : below, room.y + room.height - EDGE - size.height);
  return {
    side,
    left: left - room.x,
    top: top - room.y,
    pointer: between(16, anchor.x + anchor.width / 2 - left, size.width - 16),
  };
}
