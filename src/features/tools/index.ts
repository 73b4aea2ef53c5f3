import './routes';

export { useYoutubePlayer } from './useYoutubePlayer';
