import { type ReactElement, type ReactNode, type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';
import { BottomSheet, SHEET_LEAVE_TIME, type SheetOptions } from './BottomSheet';
import type { SnapPoint } from './sheetStops';

export interface SheetModal {
  present: () => void;
  dismiss: () => void;
}

interface Props extends SheetOptions {
  snapPoints?: readonly SnapPoint[];
  /** Whether the back button closes the sheet. Otherwise the press goes on to the page. */
  enableHardwareBack?: boolean;
  /** Called once each time the sheet has closed, even if its page is gone by then. */
  onDismiss?: () => void;
  ref: Ref<SheetModal>;
  children: ReactNode;
}

class Modal implements SheetModal {
  private element: ReactElement = <></>;
  private onDismiss: (() => void) | undefined;
  private open: Sibling | undefined;
  private wanted = false;

  readonly present = (): void => {
    this.wanted = true;
    if (!this.open) this.show();
  };

  readonly dismiss = (): void => {
    this.wanted = false;
    this.open?.destroy();
  };

  draw(element: ReactElement, onDismiss: (() => void) | undefined): void {
    this.element = element;
    this.onDismiss = onDismiss;
    this.open?.update(element);
  }

  private show(): void {
    this.open = showLayer(this.element, {
      level: Level.sheet,
      leaveTime: SHEET_LEAVE_TIME,
      onGone: () => {
        this.open = undefined;
        this.onDismiss?.();
        if (this.wanted && !this.open) this.show();
      },
    });
  }
}

/**
 * A sheet that a screen draws with its own state, and opens through `ref`. It lies above the app, where the screen's
 * contexts don't reach: pass values as properties.
 */
export function SingleBottomSheetModal({ enableHardwareBack = true, onDismiss, ref, children, ...sheet }: Props) {
  const [modal] = useState(() => new Modal());
  useEffect(() => {
    const element = (
      <BottomSheet
        {...sheet}
        onClose={modal.dismiss}
        onBack={() => {
          if (!enableHardwareBack || sheet.dismissOnPanDown === false) return false;
          modal.dismiss();
          return true;
        }}
      >
        {children}
      </BottomSheet>
    );
    modal.draw(element, onDismiss);
  });
  useEffect(() => modal.dismiss, [modal]);
  useImperativeHandle(ref, () => modal, [modal]);
  return null;
}
