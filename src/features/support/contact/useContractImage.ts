import { map } from 'rxjs';
import { fetchConfigFile } from '@/core/config/remoteConfig';
import { getHostConfig } from '@/core/host/HostConfig';
import { recordOf, text } from '@/lib/common/readers';
import { useAnswer } from '@/lib/common/streamHooks';

const readFile = recordOf({ QRImage: text });

/** Address of the QR code that leads to our account in WeChat. */
export const useContractImage = () =>
  useAnswer('community code', () =>
    fetchConfigFile('/cloudCfg.json').pipe(
      map((file) => `${getHostConfig().configHost}/${readFile(file)?.QRImage || 'qrcode_wechat.png'}`),
    ),
  );
