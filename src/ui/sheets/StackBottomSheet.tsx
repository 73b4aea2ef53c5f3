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

/**
 * The app's bottom sheets, at most one for each page. Each sheet that is asked for calls its `onDismiss` exactly once.
 */
export interface AppSheet {
  /**
   * Shows the content in a sheet, which ends where its content ends. An open sheet on the same page closes first. A
   * single snap point is the largest height for content that scrolls by itself. Without `snapPoints`, the sheet takes
   * those of the previous sheet.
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
  /**
   * Called for the back button. Answers true when nothing else should react to the press. Without it, the button closes
   * the sheet.
   */
  onBack?: () => boolean;
  children: ReactNode;
}

/** Handles the back button, for the content of a sheet that a drag doesn't close. */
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
  /** Whether the user closed the sheet by a drag, a tap beside it or the back button. */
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
  /** Open sheets, one for each page. Those of covered pages are hidden until the user comes back. */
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

  /**
   * The sheet that a call closes or changes: the sheet of this page, or else that of a page below. A page can be opened
   * from a sheet, and close that sheet once the user has answered.
   */
  private get last(): OpenSheet | undefined {
    return this.onThisPage ?? this.open.at(-1);
  }

  setWrap(wrap: Wrap | undefined): void {
    if (!wrap) return;
    this.wrap = wrap;
    this.redraw();
  }

  /**
   * Closes all sheets when their page is gone or the user signs out. Sheets that are still waiting get their
   * `onDismiss` too.
   */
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
        // The closed sheet still counts as open here: a sheet that `onDismiss` asks for has to come after those already
        // waiting.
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
  /** Puts the contexts of a nested navigator around the sheets of its pages, since sheets are drawn above the app. */
  wrap?: Wrap;
  ref?: Ref<AppSheet>;
  children: ReactNode;
}

/** Gives all components below an app sheet. The app has one at its root; a nested navigator can have its own. */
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
  // The content of a sheet, and whatever it would send, belongs to the user who opened it.
  useEffect(() => onSignOut(() => stack.leave()), [stack]);
  useImperativeHandle(ref, () => stack.controller, [stack]);
  return <AppSheetContext value={stack.controller}>{children}</AppSheetContext>;
}
