export { EmblemImage } from './parts/EmblemImage';
export { useEmblemDetailSheet } from './parts/useEmblemDetailSheet';
