import './routes';

export { FundEntry } from './FundEntry';
