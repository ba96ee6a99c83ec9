/*
 * Holds the French end-user licence agreement in the same nested shape of paragraphs and pieces,
 * with addresses taken from the shared links object instead of being typed into the sentences. The
 * paragraphs follow the clause order of the Finnish text one for one, including the empty first
 * entry and the separate lettered paragraphs under clauses 19 and 20. A change of substance in one
 * language therefore needs its counterpart in the other, all the more because clause 40 makes the
 * language version the user accepted the binding one, unless local law says otherwise.
 */
import { links, type Wording } from '../../wording';

export const fr: Wording = [
  [],
  ['CONTRAT DE LICENCE UTILISATEUR FINAL'],
  [
    'AVIS SUR LE RÈGLEMENT DES LITIGES. Le présent contrat est conclu entre vous et la société désignée comme fabricant sur votre appareil et son emballage («\u00a0nous\u00a0», «\u00a0notre\u00a0» et «\u00a0nos\u00a0»). En cas de désaccord, l’article 37 s’applique\u00a0: nous cherchons d’abord ensemble une solution, et ce n’est qu’ensuite qu’un tribunal peut trancher. Veuillez lire attentivement cet article avant d’accepter.',
  ],
  [
    '1. OBJET DU CONTRAT. Le présent contrat porte sur cette application, le logiciel exécuté sur votre appareil de stockage, les services en ligne qui les relient, ainsi que toutes les mises à jour et instructions que nous fournissons à leur sujet, ensemble dénommés le «\u00a0Logiciel\u00a0». L’«\u00a0Appareil\u00a0» désigne notre appareil de stockage que vous utilisez avec le Logiciel. Le «\u00a0Contenu\u00a0» désigne les photos, vidéos, documents et autres fichiers que vous ou vos invités conservez sur un Appareil ou transmettez par le Logiciel. Le Logiciel vous est concédé sous licence et non vendu. L’Appareil lui-même bénéficie de sa propre garantie limitée.',
  ],
  [
    'EN TOUCHANT «\u00a0J’ACCEPTE\u00a0», OU EN INSTALLANT OU EN UTILISANT LE LOGICIEL, VOUS ACCEPTEZ LE PRÉSENT CONTRAT. VOUS CONFIRMEZ ÉGALEMENT AVOIR LU NOTRE DÉCLARATION DE CONFIDENTIALITÉ À L’ADRESSE ',
    links.privacyInCapitals,
    ' ET VOUS ENGAGEZ À RESPECTER NOTRE POLITIQUE D’UTILISATION ACCEPTABLE À L’ADRESSE ',
    links.conductInCapitals,
    '.',
  ],
  [
    'SI VOUS N’ACCEPTEZ PAS LE PRÉSENT CONTRAT, N’INSTALLEZ PAS ET N’UTILISEZ PAS LE LOGICIEL. VOUS POUVEZ ALORS RETOURNER L’APPAREIL AU MAGASIN OÙ VOUS L’AVEZ ACHETÉ, SELON SES CONDITIONS DE RETOUR ET LA LOI APPLICABLE À VOTRE ACHAT.',
  ],
  [
    'Vous ne pouvez accepter le présent contrat que si vous avez l’âge requis pour contracter dans votre lieu de résidence. À défaut, un parent ou tuteur doit le lire et l’accepter pour vous. Si vous utilisez le Logiciel pour une entreprise ou une autre organisation, vous acceptez le contrat en son nom et confirmez y être habilité\u00a0; «\u00a0vous\u00a0» désigne alors aussi cette organisation.',
  ],
  [
    '2. VOTRE LICENCE. Tant que vous respectez le présent contrat, vous pouvez installer et utiliser le Logiciel sur les téléphones, tablettes et ordinateurs que vous possédez ou contrôlez, ainsi que sur votre Appareil, pour stocker, consulter, partager et protéger votre Contenu. Cette autorisation est personnelle, gratuite, non exclusive et ne peut être retirée que dans les conditions de l’article 23. Vous pouvez faire une copie de sauvegarde du Logiciel installable. Nous conservons tous les droits que le contrat ne vous accorde pas expressément.',
  ],
  [
    '3. CONFIDENTIALITÉ. Pour fonctionner, le Logiciel a besoin de certaines informations sur vous, votre Appareil et leur utilisation. Notre déclaration de confidentialité précise ce que nous collectons, pourquoi, pour combien de temps et quels sont vos choix. Elle est consultable à l’adresse ',
    links.privacy,
    '. Votre Contenu reste sur votre Appareil. Nous ne le consultons pas, sauf à votre demande, par exemple dans le cadre de l’assistance, ou lorsque la loi nous y oblige.',
  ],
  [
    '4. UTILISATION ACCEPTABLE. Vous êtes responsable de l’usage que vous et vos invités faites du Logiciel. Vous vous engagez à respecter notre politique d’utilisation acceptable, qui fait partie du présent contrat et est consultable à l’adresse ',
    links.conduct,
    '. En particulier, n’utilisez pas le Logiciel pour enfreindre la loi, nuire à autrui ou le harceler, diffuser des programmes malveillants, ou stocker ou partager des éléments que vous n’avez pas le droit d’utiliser.',
  ],
  [
    '5. MISES À JOUR. Nous pouvons fournir des mises à jour qui corrigent des défauts, comblent des failles de sécurité, ou ajoutent, modifient ou suppriment des fonctions. Pour la sécurité de votre Appareil, le Logiciel peut rechercher et installer des mises à jour sans vous consulter à chaque fois\u00a0; si les réglages de l’Appareil vous permettent d’en choisir le moment, votre choix est respecté. Certaines fonctions peuvent rester indisponibles tant qu’une mise à jour n’est pas installée. Les mises à jour font partie du Logiciel et relèvent du présent contrat, sauf si elles sont assorties de leurs propres conditions.',
  ],
  [
    '6. SÉCURITÉ. Nous nous efforçons de protéger le Logiciel contre les attaques, mais aucun produit connecté n’est exempt de tout risque. Faites votre part\u00a0: choisissez un mot de passe robuste et unique, gardez-le secret, installez rapidement les mises à jour et retirez les personnes et téléphones qui ne doivent plus avoir accès. Prévenez-nous sans délai si vous pensez que votre compte a été utilisé sans votre autorisation.',
  ],
  [
    'Si vous découvrez une vulnérabilité dans le Logiciel, signalez-la-nous avant d’en parler à d’autres, afin que nous puissions protéger tous les utilisateurs. Écrivez à ',
    links.securityMailInCapitals,
    ' ou suivez la procédure indiquée à l’adresse ',
    links.security,
    '. Nous n’engagerons aucune poursuite contre quiconque recherche des vulnérabilités de bonne foi, ne touche pas aux données d’autrui et nous laisse un délai raisonnable pour réagir.',
  ],
  [
    '7. VOTRE COMPTE. La plupart des fonctions nécessitent un compte. Vous vous engagez à fournir des informations exactes, à les tenir à jour et à ne pas communiquer votre mot de passe. La première personne qui configure un Appareil en devient le propriétaire et peut inviter, accepter et retirer d’autres personnes. Vous répondez de tout ce qui est fait au moyen de votre compte, sauf si vous nous avez signalé son utilisation abusive ou si celle-ci nous est imputable.',
  ],
  [
    '8. VOTRE CONTENU. Votre Contenu vous appartient, ou appartient à la personne qui vous a autorisé à l’utiliser. Nous n’en revendiquons pas la propriété. Vous nous autorisez à le transmettre, le convertir et l’afficher dans la seule mesure nécessaire aux fonctions que vous utilisez, par exemple pour créer une miniature, envoyer un fichier à votre téléphone ou ouvrir un lien que vous avez partagé. Cette autorisation prend fin à la suppression du Contenu ou à la désactivation de la fonction.',
  ],
  [
    '9. PARTAGE. Vous décidez qui peut voir votre Contenu. Toute personne qui reçoit un lien de partage peut l’ouvrir et le transmettre tant que vous ne l’avez pas retiré. Quiconque a déjà enregistré une copie la conserve après la fin du partage. Avant de partager des images d’autres personnes, assurez-vous de leur accord.',
  ],
  [
    '10. INTERDICTIONS. Sauf si la loi vous confère un droit auquel le présent contrat ne peut déroger, il vous est interdit\u00a0: (a) de copier, vendre, louer, prêter ou sous-licencier le Logiciel\u00a0; (b) de le modifier ou d’en tirer des œuvres dérivées\u00a0; (c) de le désassembler, le décompiler ou tenter d’en obtenir autrement le code source\u00a0; (d) d’en contourner la sécurité ou les limites techniques\u00a0; (e) de supprimer les mentions de droit d’auteur ou de marque\u00a0; ou (f) de l’utiliser pour créer un produit concurrent.',
  ],
  [
    '11. LOGICIELS OPEN SOURCE. Certaines parties du Logiciel sont mises à disposition par des tiers sous licence open source. Pour ces parties, la licence open source prévaut sur le présent contrat en cas de divergence. Les mentions correspondantes, ainsi que la manière d’obtenir le code source lorsque vous y avez droit, figurent dans les réglages de l’application et dans la documentation de votre Appareil.',
  ],
  [
    '12. SERVICES ET APPLICATIONS DE TIERS. Le Logiciel peut fonctionner avec des services, applications et appareils qui ne sont pas les nôtres, tels qu’un stockage cloud d’où vous importez des fichiers ou un téléviseur sur lequel vous lisez une vidéo. Leurs fournisseurs en sont responsables, et leurs propres conditions et règles de confidentialité s’appliquent à leur utilisation. Ils peuvent évoluer ou cesser, de même que les fonctions qui en dépendent.',
  ],
  [
    '13. CONSERVEZ UNE SECONDE COPIE. Tout appareil de stockage peut tomber en panne, être perdu ou endommagé. Un Appareil qui contient l’unique copie de votre Contenu ne constitue pas une sauvegarde. Conservez ailleurs au moins une autre copie de tout ce qui compte pour vous. Avant de réinitialiser, faire réparer, retourner ou donner un Appareil, copiez le Contenu à conserver, puis effacez l’Appareil.',
  ],
  [
    '14. ACCÈS À DISTANCE. Pour vous permettre d’accéder à votre Appareil hors de chez vous, le Logiciel peut faire transiter des données par nos serveurs ou ouvrir une connexion par votre routeur. L’accès à distance dépend de votre connexion Internet, des réglages de votre réseau et de services que nous ne contrôlons pas. Il peut parfois être lent ou indisponible.',
  ],
  [
    '15. MODIFICATION DES SERVICES EN LIGNE. Nous pouvons modifier, limiter ou arrêter tout ou partie des services en ligne, notamment en raison d’évolutions techniques ou légales, pour prévenir les abus ou parce qu’un Appareil n’est plus pris en charge. Si une modification prive votre Appareil d’une fonction principale, nous vous en informerons en temps utile dans la mesure du possible, afin que vous puissiez sauvegarder votre Contenu. Le Contenu reste sur votre Appareil et demeure accessible sur votre réseau domestique aussi longtemps que l’Appareil et son logiciel le permettent.',
  ],
  [
    '16. COÛTS. Le Logiciel est gratuit, sauf indication claire de notre part avant toute commande. Votre fournisseur d’accès ou opérateur mobile peut vous facturer les données que le Logiciel envoie et reçoit. Vous pouvez limiter les sauvegardes au Wi-Fi dans les réglages de l’application.',
  ],
  [
    '17. PROPRIÉTÉ. Le Logiciel, sa conception, ainsi que nos noms, logos et marques nous appartiennent ou appartiennent à nos concédants et sont protégés par la loi. Le présent contrat ne vous confère aucun droit d’utiliser nos noms, logos ou marques.',
  ],
  [
    '18. VOS IDÉES. Votre avis nous intéresse. Si vous nous adressez une suggestion, nous pouvons l’utiliser librement, sans contrepartie ni obligation de confidentialité. Ne nous envoyez pas d’idées que vous souhaitez garder pour vous.',
  ],
  ['Les articles 10, 17 à 21, 24 et 36 à 40 restent applicables après la fin du présent contrat.'],
  ['19. EXCLUSION DE GARANTIES'],
  [
    'a. LE LOGICIEL EST FOURNI «\u00a0EN L’ÉTAT\u00a0» ET «\u00a0SELON DISPONIBILITÉ\u00a0». HORMIS LES ENGAGEMENTS EXPRÈS DU PRÉSENT CONTRAT, NI NOUS NI NOS FOURNISSEURS N’ACCORDONS DE GARANTIE D’AUCUNE SORTE, EXPRESSE, IMPLICITE OU LÉGALE.',
  ],
  [
    'b. EN PARTICULIER, NOUS N’ACCORDONS AUCUNE GARANTIE IMPLICITE DE QUALITÉ MARCHANDE, DE QUALITÉ SATISFAISANTE, D’ADÉQUATION À UN USAGE PARTICULIER, DE PROPRIÉTÉ OU D’ABSENCE DE CONTREFAÇON.',
  ],
  [
    'c. NOUS NE GARANTISSONS PAS QUE LE LOGICIEL SERA TOUJOURS DISPONIBLE, QU’IL SERA EXEMPT DE DÉFAUTS, QUE CHAQUE DÉFAUT SERA CORRIGÉ, NI QUE LE CONTENU NE POURRA JAMAIS ÊTRE PERDU OU ENDOMMAGÉ.',
  ],
  [
    'd. AUCUNE DÉCLARATION ORALE OU ÉCRITE DE NOTRE PART, DE NOS SALARIÉS OU DE NOS REVENDEURS NE CRÉE DE GARANTIE, SAUF SI NOUS LA CONFIRMONS EXPRESSÉMENT COMME TELLE PAR ÉCRIT.',
  ],
  [
    'e. Ces exclusions n’affectent ni la garantie limitée de votre Appareil ni les garanties légales dont vous bénéficiez en tant qu’acheteur.',
  ],
  ['20. LIMITATION DE NOTRE RESPONSABILITÉ'],
  [
    'a. NI NOUS NI NOS FOURNISSEURS NE RÉPONDONS DES DOMMAGES INDIRECTS, ACCESSOIRES, SPÉCIAUX, PUNITIFS OU CONSÉCUTIFS, DU MANQUE À GAGNER, DES PERTES D’ACTIVITÉ, DE LA PERTE OU DE L’ALTÉRATION DU CONTENU, NI DES FRAIS DE RÉCUPÉRATION DU CONTENU OU DE REMPLACEMENT DU LOGICIEL.',
  ],
  [
    'b. DANS TOUS LES AUTRES CAS, LE MONTANT TOTAL DÛ PAR NOUS ET NOS FOURNISSEURS AU TITRE DU PRÉSENT CONTRAT NE PEUT EXCÉDER LE PRIX QUE VOUS AVEZ PAYÉ POUR L’APPAREIL AVEC LEQUEL VOUS UTILISEZ LE LOGICIEL.',
  ],
  [
    'c. CES LIMITES S’APPLIQUENT QUEL QUE SOIT LE FONDEMENT JURIDIQUE DE LA RÉCLAMATION, Y COMPRIS LA NÉGLIGENCE, ET MÊME SI NOUS SAVIONS QUE LE DOMMAGE POUVAIT SURVENIR.',
  ],
  [
    'd. Rien dans le présent contrat ne limite ni n’exclut notre responsabilité en cas de décès ou de dommage corporel dû à notre négligence, de fraude, de dommage causé intentionnellement ou par faute lourde, ni dans tout autre cas où la loi interdit de la limiter ou de l’exclure.',
  ],
  [
    '21. RÉCLAMATIONS DE TIERS. Si un tiers agit contre nous parce que vous avez utilisé le Logiciel en violation du présent contrat, ou en raison d’un Contenu que vous avez stocké ou partagé, vous vous engagez à nous indemniser du préjudice et des frais raisonnables qui en résultent. Si vous êtes un consommateur, cela ne vaut que si la violation vous est imputable. Nous vous informerons rapidement d’une telle réclamation et ne transigerons pas à vos frais sans vous consulter au préalable.',
  ],
  [
    '22. DURÉE DU CONTRAT. Le présent contrat prend effet à votre acceptation et se poursuit jusqu’à sa résiliation conformément à l’article 23. Vous pouvez le résilier à tout moment en supprimant le Logiciel de vos téléphones, tablettes et ordinateurs et en cessant de l’utiliser sur votre Appareil.',
  ],
  [
    '23. RÉSILIATION PAR NOS SOINS. Nous pouvons suspendre votre accès ou résilier le présent contrat en cas de manquement grave ou répété de votre part, ou si la loi nous y oblige. Sauf motif urgent, tel qu’un danger pour autrui, nous vous signalerons d’abord le manquement et vous laisserons un délai raisonnable pour y remédier.',
  ],
  [
    '24. EFFETS DE LA RÉSILIATION. À la fin du contrat, votre droit d’utiliser le Logiciel cesse et vous devez en supprimer toutes les copies. Nous pouvons supprimer votre compte après un délai raisonnable. Le Contenu de votre Appareil n’en est pas affecté\u00a0; veillez à le copier avant de cesser d’utiliser l’Appareil.',
  ],
  [
    '25. CESSION DE VOTRE APPAREIL. Si vous vendez ou donnez votre Appareil, vous pouvez céder avec lui le logiciel qu’il exécute, à condition d’effacer votre Contenu, de retirer l’Appareil de votre compte, de ne conserver aucune copie et que le nouveau propriétaire accepte le présent contrat. Votre compte et votre licence sur cette application sont incessibles.',
  ],
  [
    '26. EXPORTATION. Les lois de plusieurs pays restreignent les destinations du Logiciel et les personnes autorisées à l’utiliser. Vous vous engagez à les respecter et confirmez ne pas résider dans un pays, ni figurer sur une liste de personnes, auxquels il est interdit de fournir le Logiciel.',
  ],
  [
    '27. ORGANISMES PUBLICS. Le Logiciel est un logiciel commercial développé entièrement sur fonds privés. Les organismes publics ne disposent que des droits que le présent contrat accorde à tout autre utilisateur.',
  ],
  [
    '28. USAGES DANGEREUX. Le Logiciel n’est pas conçu pour les situations où une défaillance pourrait entraîner la mort, des blessures ou de graves dommages aux biens ou à l’environnement, telles que les équipements médicaux, le pilotage de véhicules ou d’aéronefs ou les installations nucléaires. Ne l’y utilisez pas.',
  ],
  [
    '29. VERSIONS PRÉLIMINAIRES. Nous pouvons vous proposer des fonctions signalées comme version de test, préversion ou bêta. Elles peuvent mal fonctionner, évoluer ou disparaître. Ne les utilisez pas avec un Contenu dont vous n’avez pas d’autre copie.',
  ],
  [
    '30. BOUTIQUES D’APPLICATIONS. Si vous avez téléchargé cette application dans une boutique d’applications, le présent contrat vous lie à nous et non à l’exploitant de la boutique. Celui-ci n’est pas responsable de l’application et n’a aucune obligation de maintenance ou d’assistance. Vous devez aussi respecter les règles de la boutique. L’exploitant peut se prévaloir du présent article et vous l’opposer.',
  ],
  [
    '31. DROIT D’AUTEUR. Respectez le travail d’autrui. Si vous estimez que quelqu’un utilise nos services en ligne pour porter atteinte à votre droit d’auteur, adressez-nous une notification désignant l’œuvre et l’endroit où elle est partagée, indiquant vos coordonnées et attestant l’exactitude de vos informations. Nous pouvons retirer l’accès aux éléments partagés et fermer les comptes des récidivistes.',
  ],
  [
    '32. ENFANTS. Les enfants ne peuvent utiliser le Logiciel qu’avec l’autorisation et sous la surveillance d’un parent ou tuteur, qui répond de l’usage qu’ils en font. Nous ne créons pas sciemment de compte pour des enfants n’ayant pas l’âge légal pour consentir à l’utilisation de leurs données.',
  ],
  [
    '33. MODIFICATION DU CONTRAT. Nous pouvons modifier le présent contrat lorsque le Logiciel ou la loi évolue. Si une modification est importante pour vous, nous vous en informerons dans l’application ou par e-mail avant son entrée en vigueur et vous demanderons d’accepter la nouvelle version. Si vous la refusez, vous pouvez cesser d’utiliser le Logiciel conformément à l’article 22. Aucune modification n’est rétroactive.',
  ],
  [
    '34. COMMUNICATIONS. Nous pouvons vous adresser des notifications dans l’application ou à l’adresse e-mail de votre compte. Vous pouvez nous joindre par la page d’aide de l’application ou par courrier à l’adresse figurant sur l’emballage de votre Appareil.',
  ],
  [
    '35. CESSION DU CONTRAT. Nous pouvons céder le présent contrat à une société qui reprend le Logiciel, à condition que vos droits n’en soient pas réduits. Vous ne pouvez le céder que dans les conditions de l’article 25.',
  ],
  [
    '36. DROIT APPLICABLE. Le présent contrat est régi par le droit du pays du siège social de la société désignée sur votre Appareil, à l’exclusion de ses règles de conflit de lois. La Convention des Nations unies sur les contrats de vente internationale de marchandises ne s’applique pas. Si vous êtes un consommateur, vous conservez en outre la protection des dispositions impératives de votre pays de résidence.',
  ],
  [
    '37. RÈGLEMENT DES DIFFÉRENDS. En cas de problème, contactez-nous d’abord\u00a0: notre assistance peut résoudre rapidement la plupart des difficultés. Faute de solution commune dans les 60\u00a0jours suivant votre courrier, chacune des parties peut saisir les tribunaux. Si vous êtes un consommateur, vous pouvez agir devant les tribunaux de votre lieu de résidence, et nous ne pouvons agir contre vous que devant ceux-ci. Les règles vous permettant de saisir un organisme de protection des consommateurs ou de médiation ne sont pas affectées.',
  ],
  [
    '38. NULLITÉ PARTIELLE\u00a0; RENONCIATION. Si un tribunal déclare nulle une partie du présent contrat, le reste continue de s’appliquer. Le fait de ne pas exercer immédiatement un droit ne vaut pas renonciation de notre part.',
  ],
  [
    '39. DROITS DES CONSOMMATEURS. Les articles 19 et 20 ne s’appliquent que dans la mesure permise par la loi. De nombreux pays accordent aux consommateurs des droits qu’un contrat ne peut ni limiter ni exclure, et rien dans le présent contrat n’a cet effet. Si vous êtes un consommateur, vous conservez tous les droits que vous confère la loi de votre lieu de résidence.',
  ],
  [
    '40. INTÉGRALITÉ DE L’ACCORD. Le présent contrat, avec la politique d’utilisation acceptable, constitue l’intégralité de l’accord entre vous et nous concernant le Logiciel et remplace tous les accords antérieurs. S’il a été traduit, la version dans la langue dans laquelle vous l’avez accepté fait foi, sauf disposition contraire de la loi de votre lieu de résidence.',
  ],
];
