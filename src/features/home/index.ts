export { EventType, HomePageEvent } from './HomePageEvent';
