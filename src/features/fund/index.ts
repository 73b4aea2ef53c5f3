export { FundEntry } from './FundEntry';
