/*
 * Holds the Danish terms in the same shape as the other languages: paragraphs in reading order,
 * each split into pieces wherever bold type or an address interrupts the plain text. Spaces and
 * punctuation around such a break belong to the neighbouring strings, for example ' som du kan
 * læse på ' after a comma, or the full stop that opens the string after an address. Dropping a
 * leading or trailing space would run two words together. Addresses come from links, so the text
 * names none itself and a changed address needs no edit here.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Strings containing the genitive HVT's are in double quotes because of the apostrophe, while
 * those with "Tjenesterne" or "Tvist" are in single quotes because they contain double ones. In
 * 10.k, 1.000 is one thousand: the point separates thousands in Danish. The steps in section 10
 * build on each other: written notice, 60 days of attempted settlement, then arbitration, with the
 * small claims court as an alternative and 30 days from first acceptance to opt out. The range in
 * section 14 counts both ends, so "2, 5, 8 til 10, 13, 14 og 17" keeps eight sections in force.
 */
export const da: Wording = [
  [center('SERVICEVILKÅR FOR KESTRAVEL')],
  [
    strong(
      'BEMÆRK: AFSNIT 10 FORPLIGTER DIG TIL AT LØSE TVISTER MED OS VED INDIVIDUEL, BINDENDE VOLDGIFT. DET BEGRÆNSER, HVAD DU KAN KRÆVE VED EN DOMSTOL, OG HVOR LANG TID DU HAR TIL AT REJSE ET KRAV, OG DET UDELUKKER GRUPPESØGSMÅL.',
    ),
  ],
  [
    'Denne aftale indgås mellem dig og Halvorn med tilknyttede selskaber (samlet "HVT", "vi" eller "os"). Den omfatter Kestravel, vores butik med apps til din lagerenhed, med tilhørende software, websider og onlinetjenester ("Tjenesterne").',
  ],
  [
    strong(
      "VED AT ACCEPTERE DENNE AFTALE ELLER BRUGE TJENESTERNE INDVILLIGER DU I AT VÆRE BUNDET AF DEN OG AF HVT'S PRIVATLIVSPOLITIK, SOM ER NÆVNT I AFSNIT 5. HVIS DU IKKE ACCEPTERER, MÅ DU IKKE BRUGE TJENESTERNE.",
    ),
  ],
  [
    'Vi kan ændre denne aftale. Vi underretter dig om vigtige ændringer, før de træder i kraft, og ved derefter at bruge Tjenesterne accepterer du dem. Du skal være mindst 18 år eller myndig, hvor du bor, for at bruge Tjenesterne.',
  ],
  [strong('1. BRUG AF TJENESTERNE OG GRÆNSERNE HERFOR')],
  [
    'Så længe du overholder denne aftale, giver vi dig en personlig, begrænset og ikke-eksklusiv licens til at bruge Tjenesterne med en af vores lagerenheder, som du ejer eller er inviteret til. Du må ikke overdrage licensen.',
  ],
  [
    'Med Tjenesterne kan du finde, installere og bruge apps til din lagerenhed. Nogle apps er lavet af os og nogle af andre. En app kan have egne vilkår, som gælder ud over disse.',
  ],
  [
    'Du må ikke bruge Tjenesterne til at overtræde loven, krænke andres rettigheder, sprede skadelig software eller skaffe dig adgang til et system uden tilladelse. Du må ikke forstyrre, kopiere, videresælge eller foretage reverse engineering af Tjenesterne, undtagen i det omfang loven udtrykkeligt tillader det.',
  ],
  [strong('2. RETTIGHEDER, SOM VI OG VORES LICENSGIVERE BEHOLDER')],
  [
    'Tjenesterne gives i licens og sælges ikke. Vi og vores licensgivere beholder alle rettigheder til dem, som denne aftale ikke udtrykkeligt giver dig. Dine egne filer forbliver dine.',
  ],
  [strong('3. ENHEDER FRA ANDRE PRODUCENTER')],
  [
    'Du kan have brug for en telefon, computer eller anden enhed fra en anden producent for at bruge Tjenesterne. Vi er ikke ansvarlige for sådanne enheder og lover ikke, at Tjenesterne virker med dem alle.',
  ],
  [strong('4. OPDATERINGER')],
  [
    'Vi kan opdatere Tjenesterne og appsene på din lagerenhed, også automatisk og uden varsel. En opdatering kan tilføje, ændre eller fjerne funktioner. Denne aftale omfatter enhver opdatering.',
  ],
  [strong('5. REGISTRERING, PERSONOPLYSNINGER, BETALING OG SKATTER')],
  [
    'For at bruge Tjenesterne skal du have en konto, hvis oplysninger du skal holde korrekte. Vi indsamler data om din konto, din enhed og din brug af Tjenesterne som beskrevet i ',
    strong("HVT's privatlivspolitik"),
    ', som du kan læse på ',
    links.privacyStatement,
    '. Når du aktiverer en app fra en anden producent, deler vi de data, appen har brug for, med denne producent, således som ',
    strong("HVT's privatlivspolitik"),
    ' tillader. Hvad producenten gør med dataene, er underlagt dennes egen politik og ikke ',
    strong("HVT's privatlivspolitik"),
    '.',
  ],
  [
    'Nogle apps koster penge. Betalinger håndteres af en ekstern betalingsformidler på dennes egne vilkår. Køb er endelige, medmindre andet følger af loven eller tilbuddet.',
  ],
  [
    'Du hæfter for alle skatter og afgifter på dine køb og din brug af Tjenesterne, bortset fra skat af vores indkomst.',
  ],
  [strong('6. DINE LOGINOPLYSNINGER')],
  [
    'Hold dit brugernavn og din adgangskode hemmelige. Du er ansvarlig for, hvad der foretages med din konto. Giv os straks besked, hvis du mener, at nogen har brugt den uden din tilladelse.',
  ],
  [strong('7. ANDRES INDHOLD OG TJENESTER')],
  [
    'Tjenesterne kan føre til andres indhold, apps og tjenester, som vi hverken kontrollerer eller står inde for. Vi besvarer meddelelser om krænkelser og kan lukke konti for dem, der gentagne gange krænker rettigheder, som fastsat i ',
    strong("HVT's ophavsretspolitik"),
    ', som du kan læse på ',
    links.copyright,
    '.',
  ],
  [
    'Vi bestemmer, hvilke apps fra andre der tilbydes, og kan til enhver tid begrænse eller trække enhver af dem tilbage. Vi lover ikke, at en app forbliver tilgængelig.',
  ],
  [strong('8. INGEN GARANTI')],
  [
    'I DET OMFANG LOVEN TILLADER DET, LEVERES TJENESTERNE "SOM DE ER" OG "SOM TILGÆNGELIGE". VI GIVER INGEN GARANTI, HVERKEN UDTRYKKELIG ELLER STILTIENDE, HERUNDER FOR SALGBARHED, EGNETHED TIL ET BESTEMT FORMÅL ELLER IKKE-KRÆNKELSE.',
  ],
  [
    'VI LOVER IKKE, AT TJENESTERNE ER UAFBRUDTE, SIKRE ELLER FEJLFRI. OPBEVAR EN SÆRSKILT KOPI AF DINE FILER. DE RETTIGHEDER, LOVEN GIVER DIG SOM FORBRUGER, BERØRES IKKE.',
  ],
  [strong('9. ANSVARSBEGRÆNSNING')],
  [
    'I DET OMFANG LOVEN TILLADER DET, ER VI OG VORES LICENSGIVERE IKKE ANSVARLIGE FOR INDIREKTE TAB, HÆNDELIGE SKADER ELLER FØLGESKADER ELLER FOR TAB AF DATA ELLER FORTJENESTE, SOM SKYLDES TJENESTERNE.',
  ],
  [
    'VORES SAMLEDE ANSVAR ER BEGRÆNSET TIL DET, DU HAR BETALT FOR TJENESTERNE I DE TOLV MÅNEDER FØR KRAVET, ELLER 25 AMERIKANSKE DOLLAR, HVIS DET ER MERE. INTET HERI BEGRÆNSER ET ANSVAR, DER IKKE KAN BEGRÆNSES EFTER LOVEN.',
  ],
  [strong('10. TVISTER OG VOLDGIFT')],
  [
    strong('a. Tvister.'),
    ' En "Tvist" er ethvert krav eller enhver uenighed mellem dig og os om Tjenesterne eller denne aftale, uanset retsgrundlaget. ',
    strong('KRAV OM GYLDIGHEDEN ELLER KRÆNKELSE AF IMMATERIELLE RETTIGHEDER ER IKKE TVISTER.'),
  ],
  [
    strong('b. Meddelelse om en Tvist.'),
    ' Den, der rejser en Tvist, skal først skrive til den anden part og oplyse navn, adresse, de faktiske forhold og sit krav. Skriv til vores juridiske afdeling på adressen på din enheds emballage. Begge parter forsøger derefter i 60 dage at løse sagen i mindelighed.',
  ],
  [
    strong('c. Bindende voldgift.'),
    ' En Tvist, der ikke løses på denne måde, afgøres af en neutral voldgiftsdommer. ',
    strong('DU OG VI GIVER AFKALD PÅ RETTEN TIL AT FÅ EN TVIST AFGJORT AF EN DOMMER ELLER ET NÆVNINGETING.'),
    ' Kendelsen er endelig og kan fuldbyrdes af enhver kompetent domstol.',
  ],
  [
    strong('d. Småsager.'),
    ' Du kan i stedet indbringe en Tvist for retten for småsager, hvor du bor, hvis den opfylder denne rets betingelser.',
  ],
  [
    strong(
      'e. TIDSFRIST. I DET OMFANG LOVEN TILLADER DET, SKAL ET KRAV REJSES SENEST ET ÅR EFTER DEN DAG, HVOR DET FØRST KUNNE VÆRE REJST. DEREFTER ER DET FORÆLDET.',
    ),
  ],
  [
    strong(
      'f. INGEN GRUPPESØGSMÅL. ENHVER TVIST AFGØRES INDIVIDUELT. HVERKEN DU ELLER VI MÅ ANLÆGGE ELLER DELTAGE I ET GRUPPESØGSMÅL, ET REPRÆSENTATIVT SØGSMÅL ELLER EN TILSVARENDE VOLDGIFTSSAG.',
    ),
  ],
  [
    strong('g. Regler og procedure.'),
    ' Voldgiften følger voldgiftsinstituttets forbrugerregler, som er offentliggjort på ',
    links.arbitration,
    ' og gælder, i det omfang de stemmer overens med dette afsnit.',
  ],
  [
    strong('h. Indledning af en voldgiftssag.'),
    ' Udfyld den begæring om voldgift, som du finder på ',
    links.arbitration,
    '. Send ét eksemplar til os og ét til det af instituttets kontorer, der er angivet på ',
    links.arbitration,
    ' (sammen med registreringsgebyret).',
  ],
  [
    strong('i. Forhandlinger.'),
    ' En forhandling holdes pr. telefon eller video eller ved fremmøde nær din bopæl, hvis voldgiftsdommeren finder det nødvendigt. Parterne kan aftale, at sagen afgøres på skriftligt grundlag alene.',
  ],
  [
    strong('j. Gebyrer.'),
    ' Vi betaler instituttets og voldgiftsdommerens honorarer og refunderer dit registreringsgebyr, medmindre voldgiftsdommeren finder dit krav åbenbart grundløst.',
  ],
  [
    strong('k. En kendelse over vores seneste tilbud.'),
    ' Hvis voldgiftsdommeren tilkender dig mere end vores seneste skriftlige tilbud, betaler vi dig det tilkendte beløb eller 1.000 amerikanske dollar, alt efter hvad der er højest.',
  ],
  [
    strong('l. Advokatomkostninger.'),
    ' I det tilfælde, der er nævnt i afsnit 10.k, betaler vi også dine rimelige advokatomkostninger. Vi kræver ikke, at du betaler vores, medmindre voldgiftsdommeren finder dit krav åbenbart grundløst.',
  ],
  [
    strong('m. Fravalg.'),
    ' Du kan fravælge dette afsnit ved at skrive til os senest 30 dage efter, at du første gang accepterede aftalen. Resten af aftalen forbliver da i kraft.',
  ],
  [
    strong('n. Delvis ugyldighed.'),
    ' Hvis afsnit 10.f ikke kan håndhæves for en Tvist, afgøres denne Tvist af en domstol. Hvis en anden del af dette afsnit ikke kan håndhæves, gælder resten fortsat.',
  ],
  [strong('11. OFFENTLIGE BRUGERE')],
  [
    'Tjenesterne er kommerciel computersoftware, udviklet for private midler. Myndigheder i USA og i enhver anden stat får kun de rettigheder, som denne aftale giver enhver bruger.',
  ],
  [strong('12. EKSPORTKONTROL')],
  [
    'Du skal overholde de eksport- og sanktionslove, der gælder for Tjenesterne. Du må ikke bruge dem i eller videregive dem til et land eller en person, når disse love forbyder det.',
  ],
  [strong('13. SKADESLØSHOLDELSE')],
  [
    'I det omfang loven tillader det, skal du holde os skadesløse for andres krav, herunder rimelige sagsomkostninger, som opstår, fordi du har overtrådt denne aftale eller loven under din brug af Tjenesterne.',
  ],
  [strong('14. OPHØR')],
  [
    'Du kan til enhver tid opsige denne aftale ved at deaktivere dine apps og holde op med at bruge Tjenesterne. Vi kan suspendere eller lukke din adgang, hvis du misligholder aftalen, eller hvis vi nedlægger Tjenesterne.',
  ],
  ['Når aftalen ophører, ophører din licens også. Afsnit 2, 5, 8 til 10, 13, 14 og 17 gælder fortsat.'],
  [strong('15. OPEN SOURCE-KOMPONENTER')],
  [
    'Tjenesterne indeholder open source-software med egne licenser. Hvor en sådan licens giver dig flere rettigheder end denne aftale, har den licens forrang.',
  ],
  [strong('16. SUPPORT OG FEEDBACK')],
  [
    'Du kan finde hjælp til Tjenesterne på ',
    links.support,
    '. Drejer det sig om en app fra en anden producent, skal du spørge denne producent. Vi må frit og uden vederlag bruge de idéer og den feedback, du sender os.',
  ],
  [strong('17. ALMINDELIGE BESTEMMELSER')],
  [
    'Dette er hele aftalen mellem dig og os om Tjenesterne. Hvis en del af den ikke kan håndhæves, forbliver resten i kraft. Vi giver ikke afkald på en rettighed ved ikke at bruge den. Du må ikke overdrage aftalen; vi må overdrage den til en efterfølger. Den er underlagt loven på det sted, hvor vi har vores vedtægtsmæssige hjemsted, uden at du mister beskyttelsen efter ufravigelig lovgivning, hvor du bor.',
  ],
  ['Senest opdateret: juli 2018'],
];
