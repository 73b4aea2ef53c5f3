import { createContext, type ReactNode, type Ref, useContext, useEffect, useImperativeHandle, useState } from 'react';
import { Keyboard } from 'react-native';
import { useBackPress } from '@/core/navigation/hooks';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';
import { BottomSheet, HANDLE_HEIGHT, SHEET_LEAVE_TIME, type SheetOptions } from './BottomSheet';
import type { SnapPoint } from './sheetStops';

export const StackBottomSheetType = { custom: 'custom' } as const;
export type StackBottomSheetType = (typeof StackBottomSheetType)[keyof typeof StackBottomSheetType];

/** The app's bottom sheet: one is open at a time, and each one that is asked for runs its `onDismiss` once. */
export interface AppSheet {
  /**
   * Shows the content; a sheet that is open closes first. One number as the only snap point is the content's least
   * height, and with an empty list the sheet fits its content. Without a list it is at least as high as the last one.
   */
  present: (
    type: StackBottomSheetType,
    content?: ReactNode,
    snapPoints?: readonly SnapPoint[],
    options?: SheetOptions,
    onDismiss?: () => void,
  ) => void;
  dismiss: (type?: StackBottomSheetType) => void;
  dismissAll: () => void;
  changeSnapPoints: (points: readonly SnapPoint[]) => void;
}

export const StackSheetContextInterfaceDefault: AppSheet = {
  present: () => {},
  dismiss: () => {},
  dismissAll: () => {},
  changeSnapPoints: () => {},
};

export const AppSheetContext = createContext(StackSheetContextInterfaceDefault);

export const useAppSheet = (): AppSheet => useContext(AppSheetContext);

interface BackPressProps {
  /** Answers whether the press is dealt with. Without it the back button closes the sheet. */
  onBack?: () => boolean;
  children: ReactNode;
}

/** For the content of a sheet that a drag doesn't close: takes the back button. */
export function BackPressSheetContainer({ onBack, children }: BackPressProps) {
  const { dismissAll } = useAppSheet();
  useBackPress(() => {
    if (onBack) return onBack();
    dismissAll();
    return true;
  });
  return children;
}

interface Request {
  content: ReactNode;
  snapPoints?: readonly SnapPoint[];
  options: SheetOptions;
  onDismiss?: () => void;
}

const FIRST_SNAP_POINTS = [414];

const withHandle = (points: readonly SnapPoint[]): readonly SnapPoint[] => {
  const [only] = points;
  return points.length === 1 && typeof only === 'number' ? [only + HANDLE_HEIGHT] : points;
};

type Wrap = (content: ReactNode) => ReactNode;

class SheetStack {
  private wrap: Wrap = (content) => content;
  private snapPoints: readonly SnapPoint[] = FIRST_SNAP_POINTS;
  private handleDrags: boolean | undefined;
  private open: { request: Request; sibling: Sibling } | undefined;
  private waiting: Request[] = [];

  constructor(private readonly defaults: SheetOptions) {}

  readonly controller: AppSheet = {
    present: (type, content, snapPoints, options = {}, onDismiss) => {
      Keyboard.dismiss();
      if (type !== StackBottomSheetType.custom) return;
      this.waiting.push({ content, snapPoints, options, onDismiss });
      if (this.open) this.open.sibling.destroy();
      else this.showNext();
    },
    dismiss: () => this.open?.sibling.destroy(),
    dismissAll: () => this.open?.sibling.destroy(),
    changeSnapPoints: (points) => {
      this.snapPoints = points;
      this.redraw();
    },
  };

  setWrap(wrap: Wrap | undefined): void {
    if (!wrap) return;
    this.wrap = wrap;
    this.redraw();
  }

  /** Every sheet still gets its `onDismiss` when the page that could show it goes. */
  leave(): void {
    for (const { onDismiss } of this.waiting.splice(0)) onDismiss?.();
    this.open?.sibling.destroy();
  }

  private showNext(): void {
    const request = this.waiting.shift();
    if (!request) return;
    if (request.snapPoints) this.snapPoints = withHandle(request.snapPoints);
    this.handleDrags = request.options.enableHandlePanningGesture ?? this.handleDrags;
    const sibling = showLayer(this.draw(request), {
      level: Level.sheet,
      floating: !(request.options.enableBackdrop ?? this.defaults.enableBackdrop ?? true),
      leaveTime: SHEET_LEAVE_TIME,
      onGone: () => {
        // Still taken while this runs: a sheet that it asks for comes after those that wait already.
        request.onDismiss?.();
        this.open = undefined;
        this.showNext();
      },
    });
    this.open = { request, sibling };
  }

  private redraw(): void {
    if (this.open) this.open.sibling.update(this.draw(this.open.request));
  }

  private draw({ content, options }: Request) {
    const all = { ...this.defaults, ...options, enableHandlePanningGesture: this.handleDrags };
    const close = this.controller.dismissAll;
    return (
      <AppSheetContext value={this.controller}>
        <BottomSheet
          {...all}
          snapPoints={this.snapPoints}
          onClose={close}
          onBack={() => {
            if (all.dismissOnPanDown === false) return false;
            close();
            return true;
          }}
        >
          {this.wrap(content)}
        </BottomSheet>
      </AppSheetContext>
    );
  }
}

interface Props {
  defaultEnableBackdrop?: boolean;
  defaultDismissOnPanDown?: boolean;
  defaultEnableContentPanningGesture?: boolean;
  /** Sheets are drawn above the app: puts the contexts of a nested navigator around what its pages show there. */
  wrap?: Wrap;
  ref?: Ref<AppSheet>;
  children: ReactNode;
}

/** Gives everything below it an app sheet. The app has one at its root; a nested navigator may have its own. */
export function StackBottomSheet({ wrap, ref, children, ...defaults }: Props) {
  const [stack] = useState(
    () =>
      new SheetStack({
        enableBackdrop: defaults.defaultEnableBackdrop,
        dismissOnPanDown: defaults.defaultDismissOnPanDown,
        enableContentPanningGesture: defaults.defaultEnableContentPanningGesture,
      }),
  );
  useEffect(() => stack.setWrap(wrap), [stack, wrap]);
  useEffect(() => () => stack.leave(), [stack]);
  useImperativeHandle(ref, () => stack.controller, [stack]);
  return <AppSheetContext value={stack.controller}>{children}</AppSheetContext>;
}
