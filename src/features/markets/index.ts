export { useMarketsNewListing, useMarketsNewListingInitial } from './newListings';
export { gotoArbitrageRank } from './rank/fundingRank';
