import './routes';

export { useMarketsNewListing, useMarketsNewListingInitial } from './newListings';
