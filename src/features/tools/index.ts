export { useYoutubePlayer } from './useYoutubePlayer';
