import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { CenterPanel, PANEL_LEAVE_TIME } from '../overlays/CenterPanel';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';
import { overlayIds } from '../overlays/testIds';

export interface CenterSheet {
  /**
   * Shows the content in the middle of the screen, replacing what is shown there. Without `content`, the last content
   * that the user closed is shown again. `dismissable` stays as it is until it is given again.
   */
  present: (content?: ReactNode, dismissable?: boolean) => void;
  dismiss: () => void;
}

export const StackCenterSheetContextInterfaceDefault: CenterSheet = { present: () => {}, dismiss: () => {} };

export const StackCenterSheetContext = createContext(StackCenterSheetContextInterfaceDefault);

export const useAppCenterSheet = (): CenterSheet => useContext(StackCenterSheetContext);

function createCenterSheet(): CenterSheet {
  let content: ReactNode = null;
  let closesByHand = true;
  let open: Sibling | undefined;
  const hide = () => {
    open?.destroy();
    open = undefined;
  };
  const draw = () => (
    <CenterPanel
      role="dialog"
      testID={overlayIds.dialog}
      closesByTap={closesByHand}
      onDismiss={closesByHand ? hide : undefined}
    >
      {content}
    </CenterPanel>
  );
  return {
    present: (next, dismissable = closesByHand) => {
      if (next) content = next;
      closesByHand = dismissable;
      if (open) open.update(draw());
      else open = showLayer(draw(), { level: Level.centerSheet, leaveTime: PANEL_LEAVE_TIME });
    },
    dismiss: () => {
      hide();
      content = null;
    },
  };
}

/** Gives all components below a centred sheet. */
export function StackCenterSheet({ children }: { children: ReactNode }) {
  const [sheet] = useState(createCenterSheet);
  useEffect(() => sheet.dismiss, [sheet]);
  return <StackCenterSheetContext value={sheet}>{children}</StackCenterSheetContext>;
}
