import { useRouteParams } from '@/core/navigation/hooks';
import type { ShareData } from '../ShareData';
import SharePage from '../SharePage';

const readyPicture = (picture: string): ShareData => ({
  botName: 'zorvik',
  newProfitItems: [{ title: '', value: '', picture }],
});

/** Pictures of a record that stays as it is, or one that is ready. */
export default function ShareScreen() {
  const { data, picture } = useRouteParams<'Share'>();
  return <SharePage data={picture ? readyPicture(picture) : data} />;
}
