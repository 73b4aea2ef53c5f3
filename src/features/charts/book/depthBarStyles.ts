/*
 * Props, duration and styles that both versions of `DepthBar` share.
 */
import { StyleSheet } from 'react-native';

export interface DepthBarProps {
  /** Of the row's width, from 0 to 1. */
  share: number;
  color: string;
  isBid: boolean;
}

export const TIME = 500;

/**
 * Scaling leaves the origin's edge in place, so bids grow leftwards and asks rightwards.
 */
export const depthBarStyles = StyleSheet.create({
  bar: { ...StyleSheet.absoluteFill },
  bid: { transformOrigin: 'right' },
  ask: { transformOrigin: 'left' },
});
