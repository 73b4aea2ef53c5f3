import { CameraView, useCameraPermissions } from 'expo-camera';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

export interface QrCameraProps {
  /** Called at every reading, so several times for one code. */
  onCode: (text: string) => void;
  /** Called when there is no camera, or the app may not use it. */
  onUnavailable: () => void;
}

/** The camera's picture behind a screen, searched for QR codes. Asks for the permission when it is first shown. */
export function QrCamera({ onCode, onUnavailable }: QrCameraProps) {
  const [permission, request] = useCameraPermissions();
  const isOpen = permission && !permission.granted && permission.canAskAgain;
  const isRefused = permission && !permission.granted && !permission.canAskAgain;
  useEffect(() => {
    if (isRefused) onUnavailable();
    else if (isOpen) void request().then(({ granted }) => !granted && onUnavailable());
  }, [isRefused, isOpen, request, onUnavailable]);
  if (!permission?.granted) return null;
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
      onBarcodeScanned={({ data }) => onCode(data)}
      onMountError={onUnavailable}
    />
  );
}
