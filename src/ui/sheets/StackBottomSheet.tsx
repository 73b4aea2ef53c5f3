import { createContext, type ReactNode, type Ref, useContext, useEffect, useImperativeHandle, useState } from 'react';
import { Keyboard } from 'react-native';
import { onSignOut } from '@/core/account/signedInUser';
import { useBackPress } from '@/core/navigation/hooks';
import { isPageCovered, pageOnTop } from '@/core/navigation/navigate';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';
import { BottomSheet, HANDLE_HEIGHT, SHEET_LEAVE_TIME, type SheetOptions } from './BottomSheet';
import type { SnapPoint } from './sheetStops';

export const StackBottomSheetType = { custom: 'custom' } as const;
export type StackBottomSheetType = (typeof StackBottomSheetType)[keyof typeof StackBottomSheetType];

/** The app's bottom sheet: one is open at a time, and each one that is asked for runs its `onDismiss` once. */
export interface AppSheet {
  /**
   * Shows the content; a sheet that is open on the same page closes first. The sheet ends where its content ends. One
   * snap point is the most for content that scrolls by itself; without a list the last one holds.
   */
  present: (
    type: StackBottomSheetType,
    content?: ReactNode,
    snapPoints?: readonly SnapPoint[],
    options?: SheetOptions,
    onDismiss?: (byHand: boolean) => void,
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
  onDismiss?: (byHand: boolean) => void;
}

interface OpenSheet {
  request: Request;
  snapPoints: readonly SnapPoint[];
  sibling: Sibling;
  page?: string;
  /** People left it by a drag, a tap beside it or the back button. */
  byHand: boolean;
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
  /** One for each page: those of covered pages wait for people to come back. */
  private open: OpenSheet[] = [];
  private waiting: Request[] = [];

  constructor(private readonly defaults: SheetOptions) {}

  readonly controller: AppSheet = {
    present: (type, content, snapPoints, options = {}, onDismiss) => {
      Keyboard.dismiss();
      if (type !== StackBottomSheetType.custom) return;
      this.waiting.push({ content, snapPoints, options, onDismiss });
      if (this.onThisPage) this.onThisPage.sibling.destroy();
      else this.showNext();
    },
    dismiss: () => this.last?.sibling.destroy(),
    dismissAll: () => this.last?.sibling.destroy(),
    changeSnapPoints: (points) => {
      this.snapPoints = points;
      if (this.last) this.last.snapPoints = points;
      this.redraw();
    },
  };

  private get onThisPage(): OpenSheet | undefined {
    return this.open.findLast(({ page }) => !isPageCovered(page));
  }

  /** A page that answers the sheet below it may close that. */
  private get last(): OpenSheet | undefined {
    return this.onThisPage ?? this.open.at(-1);
  }

  setWrap(wrap: Wrap | undefined): void {
    if (!wrap) return;
    this.wrap = wrap;
    this.redraw();
  }

  /** Every sheet still gets its `onDismiss` when the page that could show it goes, or the user. */
  leave(): void {
    for (const { onDismiss } of this.waiting.splice(0)) onDismiss?.(false);
    for (const { sibling } of this.open) sibling.destroy();
  }

  private showNext(): void {
    const request = this.onThisPage ? undefined : this.waiting.shift();
    if (!request) return;
    if (request.snapPoints) this.snapPoints = withHandle(request.snapPoints);
    this.handleDrags = request.options.enableHandlePanningGesture ?? this.handleDrags;
    const sheet = { request, snapPoints: this.snapPoints, page: pageOnTop(), byHand: false };
    const sibling = showLayer(this.draw(sheet), {
      level: Level.sheet,
      floating: !(request.options.enableBackdrop ?? this.defaults.enableBackdrop ?? true),
      leaveTime: SHEET_LEAVE_TIME,
      onGone: () => {
        // Still taken while this runs: a sheet that it asks for comes after those that wait already.
        request.onDismiss?.(sheet.byHand);
        this.open = this.open.filter((other) => other !== opened);
        this.showNext();
      },
    });
    const opened = Object.assign(sheet, { sibling });
    this.open.push(opened);
  }

  private redraw(): void {
    for (const sheet of this.open) sheet.sibling.update(this.draw(sheet));
  }

  private draw(sheet: Omit<OpenSheet, 'sibling'>) {
    const { content, options } = sheet.request;
    const all = { ...this.defaults, ...options, enableHandlePanningGesture: this.handleDrags };
    const close = () => {
      sheet.byHand = true;
      this.open.find((other) => other === sheet)?.sibling.destroy();
    };
    return (
      <AppSheetContext value={this.controller}>
        <BottomSheet
          {...all}
          snapPoints={sheet.snapPoints}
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
  // What a sheet shows and would send belongs to the user who opened it.
  useEffect(() => onSignOut(() => stack.leave()), [stack]);
  useImperativeHandle(ref, () => stack.controller, [stack]);
  return <AppSheetContext value={stack.controller}>{children}</AppSheetContext>;
}
