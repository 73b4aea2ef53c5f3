export { handleZorvikLink } from './handleZorvikLink';
