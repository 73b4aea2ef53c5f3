import { useEffect, useRef } from 'react';
import { AlertDialog } from '@/ui/alerts/AlertDialog';
import { RadioList } from '@/ui/choices/RadioList';
import { PANEL_LEAVE_TIME } from '@/ui/overlays/CenterPanel';
import { Level, type Sibling, showLayer } from '@/ui/overlays/RootLayer';

interface Props {
  visible: boolean;
  title: string;
  leverageRates: readonly number[];
  leverage?: number;
  /** Called with the chosen leverage. The caller closes the dialog, if the choice is all right. */
  onItemPress: (rate: number) => void;
  onCancel: () => void;
  cancelText: string;
}

/** Dialog for choosing a leverage. It stands above the app for as long as it is `visible`. */
export function LeverageDialog({ visible, title, leverageRates, leverage, onItemPress, onCancel, cancelText }: Props) {
  const layer = useRef<Sibling>(undefined);
  useEffect(() => {
    if (!visible) {
      layer.current?.destroy();
      layer.current = undefined;
      return;
    }
    const dialog = (
      <AlertDialog
        title={title}
        content={
          <RadioList
            items={leverageRates.map((rate) => ({ key: rate, name: `${rate}x` }))}
            defaultKey={leverage}
            onChange={onItemPress}
          />
        }
        actions={[{ name: cancelText, callBack: onCancel }]}
        onCancel={onCancel}
      />
    );
    if (layer.current) layer.current.update(dialog);
    else layer.current = showLayer(dialog, { level: Level.dialog, leaveTime: PANEL_LEAVE_TIME });
  });
  useEffect(() => () => layer.current?.destroy(), []);
  return null;
}
