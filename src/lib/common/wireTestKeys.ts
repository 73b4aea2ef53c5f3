/** Public keys of the sandbox, for the test build. Their private keys are no secret: nothing real may use them. */

/** Encrypts the secret in a request for trading tokens. */
export const TEST_TRADING_KEY = `-----BEGIN PUBLIC KEY-----
MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8AMIIBCgKCAQEAlfJkrvTpbBSFzJZcHNVD
xgYcQJpEmT34L65Jk/IIRJv+o0Z96XJZIQGAf+9oOEyH9GT44a7xeDrbbpqhqpAO
5wPqf4Q1xlby9j3sRJqnwZCPMdnmLYaALf69HCSBkWoRudl1no5XPbuUKU584dTH
ZOurggdxXTuYagw6bwg6iukPW6AcBrLduZ6nr8TDChNBxQh91VMoBXz/m3WfwJkK
IYy6OjIdnOwXlCdD0Xv9tkncrNEYg45iBHXsteDeHhorOUcdeL9YhFzzkkO8kIzw
2XOQe+Z3CvuMsfHBPlKKtyqg7CwD9VvjJTZSos7n8bkeYN1Rcoz/c76Jh8+VQnWk
UwIDAQAB
-----END PUBLIC KEY-----`;

/** Encrypts password verifiers when a step of the account service names no key of its own. */
export const TEST_ACCOUNT_KEY = `-----BEGIN PUBLIC KEY-----
MIICIjANBgkqhkiG9w0BAQEFAAOCAg8AMIICCgKCAgEAwTbF52dY7hW+cv5Uj+20
xoDLV2PRTscVa2lrf1UjwkduvGfFLPAaTOoSANIg1AoYgre/1xmBgYzC436MGnHl
QLA4m7tYYaUbroIDxRkCsPtHr/E32A/rSKCWEbVz6G870ytJVUA826KfmGtKCa+U
pKa50IaVYKDGn0PauzdVZ0bInFCFkIQT7ElBflDTPx2bZgxXIUqMAieLrl9vrQrC
n6loKUWhjFV/ULnrzHUqMMRUJ2CEPHPxdcLYfy1ufwXkn5VzaLmq+ZGn7gAwYzLX
9zWF3sN6WO8ONqMOQrA5NO5mhrabP0GjOMPh8vvEDyP6woMmHSCYjbGWul+Ot/cV
Dxten3FVvtJqncLtdC4IHlFtVXOhVSxlI1yZ14h7d9qA9RoXY36850hZbPmilYio
AiXuK8zIOC5q0Kmf3pTZrh82ES/6qz484u2qVwOWTZCyT6Tqeqp6FBpvNkeF/QOc
rn3ZhBJ8GRGWfYJHRVQXx/c7PXQGyjZ+7gNmD+mGXQT0LGPiYCA19dlCCt28ztXP
AmLPEqel7Iw5Usj96W2LgJISv8J5MQCmMBKu0jrwt++FCSjsuZt1/VhPy2ITM00y
rRvHJ8qGt3mfJfpJ3OjIVB6aJMlyBwCPEG0SdT9oPTADLYsB83WyK/f8ZoEYytZQ
srdGj2qscpkKWcSJ42Y7SIMCAwEAAQ==
-----END PUBLIC KEY-----`;

/** Path and token with which the sandbox plays the service that compares prices. It accepts this token alone. */
export const TEST_COMPARISON = { path: '/price-comparison', token: 'c0'.repeat(32) };
